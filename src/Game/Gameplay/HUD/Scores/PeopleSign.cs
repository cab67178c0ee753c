using KX.Content;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Gameplay.HUD;

/// <summary>How many people watch a match, or still fight where nobody sees all of them. As long as nobody does, nothing tells of it.</summary>
internal sealed class PeopleSign : WindowComponent
{
    private const float Side = 28;

    private readonly Func<int> find;
    private readonly TextComponent count = new() { role = TextRole.Button };

    public PeopleSign(PictureId picture, LocalizationKey meaning, Func<int> find)
    {
        (this.find, this.meaning, layout) = (find, meaning, new LineLayout(false, 3));
        Add(new ImageComponent { picture = picture }.Size(Side, Side).Align(Align.Center));
        Add(count.Align(Align.Center));
        Follow();
    }

    public override bool takesPointer => true;

    /// <summary>Also while it isn't seen.</summary>
    public void Follow()
    {
        var people = find();
        active = people > 0;
        if (active) count.SetValue(people);
    }
}
