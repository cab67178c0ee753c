namespace Stage.Windows.Layout;

/// <summary>Layout properties in fluent style: <c>ui.Text("Shop|Title").Grow().Align(Align.Center)</c>.</summary>
public static class LayoutExtensions
{
    public static T Width<T>(this T part, float width) where T : WindowObject
    {
        part.box.width = width;
        return part;
    }

    public static T Height<T>(this T part, float height) where T : WindowObject
    {
        part.box.height = height;
        return part;
    }

    public static T Size<T>(this T part, float width, float height) where T : WindowObject => part.Width(width).Height(height);

    public static T MinWidth<T>(this T part, float width) where T : WindowObject
    {
        part.box.minimum = new(width, part.box.minimum.y);
        return part;
    }

    public static T MinHeight<T>(this T part, float height) where T : WindowObject
    {
        part.box.minimum = new(part.box.minimum.x, height);
        return part;
    }

    public static T MaxWidth<T>(this T part, float width) where T : WindowObject
    {
        part.box.maximum = new(width, part.box.maximum.y);
        return part;
    }

    public static T MaxHeight<T>(this T part, float height) where T : WindowObject
    {
        part.box.maximum = new(part.box.maximum.x, height);
        return part;
    }

    /// <summary>Takes a share of the free space.</summary>
    public static T Grow<T>(this T part, float share = 1) where T : WindowObject
    {
        part.box.grow = share;
        return part;
    }

    public static T Align<T>(this T part, Align align) where T : WindowObject
    {
        part.box.align = align;
        return part;
    }

    public static T Align<T>(this T part, Align horizontal, Align vertical) where T : WindowObject
    {
        part.box.align = horizontal;
        part.box.vertical = vertical;
        return part;
    }

    public static T Margin<T>(this T part, Insets margin) where T : WindowObject
    {
        part.box.margin = margin;
        return part;
    }

    public static T Padding<T>(this T part, Insets padding) where T : WindowObject
    {
        part.padding = padding;
        return part;
    }
}
