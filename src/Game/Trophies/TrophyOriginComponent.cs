using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Trophies;

/// <summary>Describes how a trophy was won.</summary>
internal sealed class TrophyOriginComponent : WindowComponent
{
    private const float CheckSize = 24;

    private readonly TextComponent way = new() { role = TextRole.Small };

    public TrophyOriginComponent()
    {
        layout = LineLayout.Row(Theme.smallGap);
        Add(new ImageComponent { picture = "icon/check" }.Size(CheckSize, CheckSize).Align(Align.Center));
        Add(way.Align(Align.Center));
        this.Align(Align.Center);
    }

    public void SetInfo(ThingInfo info) => way.SetText(info.wayToWin);
}
