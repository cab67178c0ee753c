using KX;
using KX.Content;

namespace VL2;

/// <summary>
/// How one side of a match is told from the others: by its colour and by its emblem. The colours differ for people who
/// see no red or no green as well; whoever adds one checks it against all the others in a simulation of their sight.
/// </summary>
public sealed record Side(string name, Color color, PictureId emblem)
{
    public static IReadOnlyList<Side> All { get; } =
    [
        new("Blue", Color.Parse("#4083f3"), "emblem/star"),
        new("Red", Color.Parse("#b32730"), "emblem/crown"),
        new("Yellow", Color.Parse("#ffdc3a"), "emblem/tree"),
        new("Violet", Color.Parse("#7a24a6"), "emblem/moon"),
        new("Orange", Color.Parse("#dc7a14"), "emblem/bolt"),
        new("Teal", Color.Parse("#2f9088"), "emblem/drop"),
        new("Pink", Color.Parse("#ffadd6"), "emblem/heart"),
        new("Midnight", Color.Parse("#20222f"), "emblem/ring"),
    ];
}
