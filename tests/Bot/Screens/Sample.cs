using System.Reflection;

namespace Lanternwood.Bot;

/// <summary>A screen with the state and the arguments that it opens with. The methods are in Samples/.</summary>
public sealed class Sample(MethodInfo method, SampleAttribute settings) {
    public static IReadOnlyList<Sample> All { get; } = [
        .. from type in typeof(Sample).Assembly.GetTypes()
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
           let settings = method.GetCustomAttribute<SampleAttribute>()
           where settings is not null
           orderby method.Name
           select new Sample(method, settings),
    ];

    public string Name => method.Name;
    public SampleAttribute Settings => settings;

    public static Sample Named(string name) => All.Single(sample => sample.Name.Equals(name, StringComparison.OrdinalIgnoreCase));

    /// <summary>Takes a game that has just been set up to the sample's stage and opens the screen.</summary>
    public void Open(Screen screen) {
        screen.Enter(settings.In);
        method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, method.GetParameters().Length == 0 ? [] : [screen], null);
    }

    /// <summary>Waits until the open screen is whole and says what is wrong with it.</summary>
    public List<string> Inspect(Screen screen) {
        screen.Wait(settings.Wait);
        if (settings.Root is { } root) return Inspection.Faults(screen.Find(root), settings.MayBeEmpty);
        var panel = settings.Panel is { } type ? UIManager.Instance.GetPanel(type, isTop: false) : Screen.Top;
        if (panel is not null && !(panel.Node.Active && panel.canvasGroup.Interactable)) return [$"{panel.Node.Name} is not open and on top"];
        return Inspection.Faults(panel?.Node ?? screen.Find("Canvas"), settings.MayBeEmpty);
    }
}
