using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.Loader;

namespace Lanternwood.Game.Tests;

public sealed class ResetTests : RunWorld {
    private const BindingFlags Any = BindingFlags.Public | BindingFlags.NonPublic;

    // The first reset notes the first values, so it must come before any test.
    [ModuleInitializer]
    internal static void NoteFirstValues() => Startup.Reset();

    [Fact]
    public void After_a_run_and_a_reset_every_static_has_its_first_value() {
        journey.Play(2);
        GameManager.agreePrivacy.Value = true;
        Quality.Most = 1;
        Loop.End();
        Startup.Reset();

        var game = typeof(Startup).Assembly;
        var untouchedCopy = new AssemblyLoadContext("first values").LoadFromAssemblyPath(game.Location);
        Assert.Empty(DescribeStatics(game).Except(DescribeStatics(untouchedCopy)));
        Assert.Equal(Quality.Levels.Length - 1, Quality.Most);
    }

    private static List<string> DescribeStatics(Assembly game) {
        var types = game.GetTypes().Where(t => t.Namespace == typeof(Startup).Namespace && !t.IsEnum && !t.Name.StartsWith('<') && t.Name != "Statics").ToList();
        return [.. types.SelectMany(type => ClosedForms(type, types))
            .SelectMany(type => type.GetFields(Any | BindingFlags.Static | BindingFlags.DeclaredOnly))
            .Select(field => $"{field.DeclaringType}.{field.Name} = {Describe(field.GetValue(null), depth: 5)}")];
    }

    /// <summary>A generic class stands for all its forms with the game's types that fit its base-class constraint.</summary>
    private static IEnumerable<Type> ClosedForms(Type type, List<Type> all) {
        if (!type.ContainsGenericParameters) return [type];
        if (type.GetFields(Any | BindingFlags.Static).All(f => f.IsLiteral)) return [];
        if (type.GetGenericArguments() is not [{ BaseType: { ContainsGenericParameters: false } bound }] || bound == typeof(object)) {
            Assert.True(type.GetField("enlisted", Any | BindingFlags.Static) is not null, $"{type} must call Statics.Enlist");
            return [];
        }
        return all.Where(t => t.IsSubclassOf(bound) && !t.IsAbstract && !t.ContainsGenericParameters && t.GetConstructor([]) is not null)
            .Select(t => type.MakeGenericType(t));
    }

    private static string Describe(object? value, int depth) => value switch {
        null => "null",
        string or IFormattable or bool => value.ToString()!,
        _ when depth == 0 => value.GetType().Name,
        Delegate handlers => $"{handlers.GetInvocationList().Length} handlers",
        IEnumerable items => $"[{string.Join(", ", items.Cast<object?>().Select(item => Describe(item, depth - 1)))}]",
        _ when value.GetType().IsValueType || value.GetType().Namespace!.StartsWith("Lanternwood", StringComparison.Ordinal) =>
            $"{{{string.Join(", ", FieldsOf(value.GetType()).Select(f => Describe(f.GetValue(value), depth - 1)))}}}",
        _ => value.GetType().Name,
    };

    private static IEnumerable<FieldInfo> FieldsOf(Type? type) =>
        type is null ? [] : type.GetFields(Any | BindingFlags.Instance | BindingFlags.DeclaredOnly).Concat(FieldsOf(type.BaseType));
}
