using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Managers.Multiplayer;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>Those who wait for the same match, as long as some are missing.</summary>
internal sealed class CompanyComponent : WindowComponent
{
    private const float FaceSize = 56;

    private readonly TextComponent count = new() { role = TextRole.Strong, maxLines = 1, bestFit = true };
    private readonly ListComponent faces = new()
    {
        template = () => new ProfileAvatarComponent().Size(FaceSize, FaceSize),
        layout = new LineLayout(false, Theme.smallGap, Align.Center),
    };

    private Matching.Result? shown;

    public CompanyComponent()
    {
        layout = new LineLayout(false, Theme.gap, Align.Center);
        Add(faces.Align(Align.Center));
        Add(count.Align(Align.Center));
    }

    /// <param name="company">None if nobody else is needed.</param>
    public void SetInfo(Matching.Result? company)
    {
        active = company != null;
        if (company == null || company == shown) return;
        shown = company;
        var people = company.connectedPlayers;
        count.SetText("Waiting|Company", people.Length, company.players);
        faces.Fill<ProfileAvatarComponent>(people.Length, (face, index) =>
        {
            if (FighterLook.Of(people[index].user) is { } look) face.SetInfo(look);
        });
    }
}
