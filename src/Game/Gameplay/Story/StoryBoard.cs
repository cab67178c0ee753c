using Stage.Windows.Components;
using Stage.Windows.Layout;

namespace VL2.Gameplay.Story;

/// <summary>A board that tells the story of a match.</summary>
internal sealed class StoryBoard : PanelComponent
{
    public const float Width = 940;

    public StoryBoard(PlayedMatch match) : base(PanelKind.Wood)
    {
        padding = (14, 14, 14, 23);
        this.MaxWidth(Width);
        Add(new PanelComponent { padding = (20, 12) }).Add(new ScrollComponent(new StoryComponent(match)));
    }
}
