using Lanternwood.Engine;

Loop.Init(Resources.Locate(), (ulong)DateTime.UtcNow.Ticks);
Window.Open("Lanternwood");
Window.Run();
return 0;
