using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Learning;

namespace VL2.Heroes;

/// <summary>The skills that a hero can learn next.</summary>
internal sealed class NextSkillsComponent : ListComponent
{
    private const int Most = 3;
    private const float PictureSize = 24;

    public NextSkillsComponent()
        => (layout, template) = (new LineLayout(false, 2), () => new ImageComponent().Size(PictureSize, PictureSize));

    public void SetInfo(PassiveSkillGraph tree)
    {
        var next = tree.nodes.Where(node => node is { isUnlocked: true, isComplete: false }).Take(Most).ToArray();
        Fill<ImageComponent>(next.Length, (picture, index) => picture.picture = next[index].info.GetIconResource(IconSize.Small));
        active = next.Length > 0;
    }
}
