using System.Reflection;
using System.Runtime.CompilerServices;

namespace AshenBloom.Game;

/// <summary>
/// The game's state lives in static fields of its components. This puts them back to the values they were declared
/// with, and lets go of what a scene took with it. Tables are <c>static readonly</c> and left alone.
/// </summary>
public static class GameStatics
{
    private static readonly (FieldInfo Field, object? Declared)[] All = Find();

    private static (FieldInfo, object?)[] Find()
    {
        var found = new List<(FieldInfo, object?)>();
        foreach (var component in typeof(GameStatics).Assembly.GetTypes().Where(t => t.IsSubclassOf(typeof(Component)) && !t.ContainsGenericParameters))
            for (var type = component; type != typeof(Component) && type.Assembly == component.Assembly; type = type.BaseType!)
            {
                RuntimeHelpers.RunClassConstructor(type.TypeHandle);
                foreach (var field in type.GetFields(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                    if (!field.IsInitOnly && !field.IsLiteral) found.Add((field, Copy(field.GetValue(null))));
            }
        return [.. found];
    }

    /// <summary>Everything as declared. Components that are still in the game keep their place.</summary>
    public static void Reset(bool keepLiving = false)
    {
        foreach (var (field, declared) in All)
            if (!keepLiving || field.GetValue(null) is not Component { Removed: false }) field.SetValue(null, Copy(declared));
    }

    /// <summary>Clears every reference to an object that is no longer in the game.</summary>
    public static void LetGo()
    {
        foreach (var (field, declared) in All)
        {
            object? value = field.GetValue(null);
            if (IsGone(value)) field.SetValue(null, null);
            else if (value is IEnumerable and not string && value.GetType() is var type && HoldsObjects(type)
                && ((IEnumerable)value).Cast<object?>().Any(IsGone)) field.SetValue(null, Copy(declared));
        }
    }

    private static bool IsGone(object? value) => value is Component { Removed: true } or Node { Removed: true };

    private static bool HoldsObjects(Type type) =>
        (type.IsArray ? [type.GetElementType()!] : type.GetGenericArguments()).Any(t => t == typeof(Node) || typeof(Component).IsAssignableFrom(t));

    private static object? Copy(object? value) => value switch
    {
        Array array => Copy(array),
        IDictionary or IList or IEnumerable and not string => Activator.CreateInstance(value.GetType(), value),
        _ => value,
    };

    private static Array Copy(Array array)
    {
        var copy = (Array)array.Clone();
        if (!array.GetType().GetElementType()!.IsValueType && array.Rank == 1)
            for (int i = 0; i < copy.Length; i++) copy.SetValue(Copy(copy.GetValue(i)), i);
        return copy;
    }
}
