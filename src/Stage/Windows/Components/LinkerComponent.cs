namespace Stage.Windows.Components;

/// <summary>A place that holds one component made from a template, which can be exchanged at any time.</summary>
public class LinkerComponent : WindowComponent
{
    private WindowComponent? component;

    public Func<WindowComponent>? template { get; private set; }

    /// <summary>Whether the component is made together with the window, instead of when it is first asked for.</summary>
    public bool loadOnStart { get; set; } = true;

    /// <summary>Says what to load. What is loaded already stays until the next load.</summary>
    public void SetTemplate(Func<WindowComponent>? template) => this.template = template;

    public void Load()
    {
        Unload();
        if (template != null) component = AddPart(template());
    }

    public void Unload()
    {
        if (component != null) RemovePart(component);
        component = null;
        InvalidateLayout();
    }

    /// <summary>The component, loaded if need be; nothing if it is of another class.</summary>
    public T? GetComponent<T>() where T : WindowComponent
    {
        if (component == null) Load();
        return component as T;
    }

    public override void OnInit()
    {
        if (loadOnStart && component == null && template != null) component = Add(template());
        base.OnInit();
    }
}
