using Stage.Input;
using Stage.Testing;
using Stage.Windows;
using VL2.Learning;

namespace Game.Tests.Learning;

internal static class KeyWalk
{
    /// <summary>
    /// Finds all skills that the arrow keys can reach from a given one. Everything that can be learned must be reachable without a mouse.
    /// </summary>
    public static HashSet<WindowObject> FindReached(this Driver driver, WindowObject first)
    {
        var (reached, open) = (new HashSet<WindowObject> { first }, new Queue<WindowObject>([first]));
        while (open.TryDequeue(out var from))
            foreach (var key in new[] { Key.Left, Key.Right, Key.Up, Key.Down })
            {
                WindowInput.Select(from);
                driver.Key(key);
                if (WindowInput.Selected is { } to && reached.Add(to)) open.Enqueue(to);
            }
        return [.. reached.Where(part => part is PassiveSkillGraphItemComponent)];
    }
}
