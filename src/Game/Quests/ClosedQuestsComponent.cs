using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Features;
using VL2.ServerApi;

namespace VL2.Quests;

/// <summary>Tells newcomers when the first quests come.</summary>
internal sealed class ClosedQuestsComponent : WindowComponent
{
    private const float PictureSize = 110;

    private readonly ImageComponent picture = new();
    private readonly TextComponent header = new() { role = TextRole.Heading, textAlign = TextAlign.Center };
    private readonly TextComponent text = new() { role = TextRole.Body, textAlign = TextAlign.Center };

    public ClosedQuestsComponent()
    {
        layout = new LineLayout(true, Theme.gap);
        Add(picture.Size(PictureSize, PictureSize).Align(Stage.Windows.Align.Center));
        Add(header);
        Add(text);
    }

    public void UpdateInfo()
    {
        var feature = FeaturesManager.GetInfo(FeatureId.Quests)!;
        picture.picture = feature.iconResource;
        header.SetText(feature.title);
        text.SetText(feature.lockedPopupInfo!.text, QuestsManager.matchesToOpen);
    }
}
