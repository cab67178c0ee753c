using Stage.Windows.Modules;

namespace Stage.Windows;

// Abilities of the window.
public sealed partial class Ui
{
    public T Module<T>(T module) where T : WindowModule => window.Add(module);
}
