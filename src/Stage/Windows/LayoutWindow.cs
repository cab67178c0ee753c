namespace Stage.Windows;

/// <summary>
/// A window with a layout. Its behaviour finds the parts by class and tag; what the layout looks like is written in
/// <see cref="BuildLayout"/>, in a file of its own beside the behaviour.
/// </summary>
public abstract partial class LayoutWindow : WindowObject
{
    public WindowState state { get; internal set; }

    public ActiveState activeState { get; internal set; }

    /// <summary>Before the layout is built: the last chance to change what it is built from.</summary>
    public virtual void OnPreInit() { }

    /// <summary>Instead of parameters, when the window is shown without any.</summary>
    public virtual void OnEmptyPass() { }

    /// <summary>Builds everything that is seen, and sets the values that belong to the look.</summary>
    protected internal abstract void BuildLayout(Ui ui);

    /// <summary>The component of exactly this class with this tag; else the first that derives from it.</summary>
    public T? Get<T>(Tag tag = Tag.None) where T : WindowComponent
        => FindAllDown<T>().Where(part => part.tag == tag).OrderBy(part => part.GetType() != typeof(T)).FirstOrDefault();
}
