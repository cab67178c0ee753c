using System.Reflection;

namespace Stage.Windows;

/// <summary>Marks a window as a variant of its base class for an A/B test. Only players who take part in the test see it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ABTestVariantAttribute(string test) : Attribute
{
    public string test { get; } = test;
}

/// <summary>Chooses the variant of a window that a player sees.</summary>
public static class ABTestVariants
{
    private static readonly Dictionary<Assembly, ILookup<Type?, Type>> known = [];

    /// <summary>Whether the player takes part in the test with this name; null to show no variants.</summary>
    public static Predicate<string>? isInTest { get; set; }

    internal static T Create<T>() where T : LayoutWindow, new()
    {
        if (isInTest == null) return new T();
        if (!known.TryGetValue(typeof(T).Assembly, out var forms)) known[typeof(T).Assembly] = forms = FindAll(typeof(T).Assembly);
        var form = forms[typeof(T)].FirstOrDefault(form => isInTest(form.GetCustomAttribute<ABTestVariantAttribute>()!.test));
        return form == null ? new T() : (T)Activator.CreateInstance(form)!;
    }

    private static ILookup<Type?, Type> FindAll(Assembly assembly)
        => assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(LayoutWindow)) && type.IsDefined(typeof(ABTestVariantAttribute), inherit: false))
            .ToLookup(form => form.BaseType);
}
