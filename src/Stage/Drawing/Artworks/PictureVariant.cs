using KX;

namespace Stage.Drawing;

/// <summary>Selects the variant in which a picture file is shown.</summary>
/// <param name="isStill">Whether moving parts are left out, so that the caller can animate them separately.</param>
/// <param name="moment">For animated pictures: the progress of the loop, from 0 to 1.</param>
/// <param name="movement">The class of the animations to play; null for the last one of each part.</param>
/// <param name="color">Replaces <c>currentColor</c>, in SVG notation; null keeps the colour in the file.</param>
/// <param name="cover">The colour of a cover on the picture, such as snow; null for none.</param>
/// <param name="isPuppet">Whether limbs can be moved separately. Parts that are normally hidden, such as closed eyes, are then included.</param>
/// <param name="isOpen">Whether the picture is shown without its frame, extended to the <c>view</c> in the file.</param>
/// <param name="part">The name of the part to show, cropped to the <c>view</c> with this id; null for the whole picture.</param>
public readonly record struct PictureVariant(
    bool isStill = false, float moment = 0, string? movement = null, string? color = null, Color? cover = null, bool isPuppet = false,
    bool isOpen = false, string? part = null);
