namespace Stage.Windows.Components;

/// <summary>A part of a carousel that wants to know where it stands.</summary>
public interface ICarouselItem
{
    /// <summary>Its number, and what to call with it when the player picks this part.</summary>
    void OnRegister(int index, Action<int> select);

    /// <summary>The carousel has come to rest on it, or is about to.</summary>
    void OnElementSelected(int index);

    void OnElementDeselected(int index);

    /// <summary>1 in the middle, less beside it.</summary>
    void SetCarouselAlpha(float alpha);
}
