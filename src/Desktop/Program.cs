using Lanternwood.Engine;

Loop.Init(Resources.Locate(), (ulong)DateTime.UtcNow.Ticks);
Window.Open("Lanternwood");
Sounds.Open();
Window.Run();
Sounds.Close();
return 0;
