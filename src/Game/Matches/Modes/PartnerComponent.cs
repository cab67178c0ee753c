using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Managers.Multiplayer;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>One of two friends who get ready: they themselves, as in other rooms, and below them what their hero brings.</summary>
internal sealed class PartnerComponent : WindowComponent
{
    private const float SeatSize = 230, CardSize = 46;

    private readonly PlayerSlotItemComponent seat = new();
    private readonly TextComponent hero = new() { role = TextRole.Strong, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
    private readonly EquipmentComponent cards = new(CardSize, hasLevels: true);

    /// <summary>Null until somebody looks.</summary>
    private long? shown;

    public PartnerComponent()
    {
        layout = new LineLayout(true, Theme.smallGap);
        Add(seat.Grow(0).Size(SeatSize, SeatSize).Align(Align.Center));
        Add(hero);
        Add(cards.Align(Align.Center));
    }

    /// <param name="side">In its colours they stand there.</param>
    /// <param name="relation">What they are to the player.</param>
    public void SetInfo(PlayerInfo? side, Matching.PlayerConnectionInfo person, string relation, Action onPressed)
    {
        var user = person.user;
        seat.SetInfo(new() { player = side }, person, user.id != 0 ? relation : null, isHost: false, isNews: shown is { } last && last != user.id);
        seat.SetCallback(onPressed);
        shown = user.id;
        hero.active = cards.active = user.id != 0;
        if (HeroesManager.GetInfo(user.hero.clientId) is not { } info) return;
        hero.SetText("Teams|Hero", Localization.Get(info.GetTitle()), user.hero.level);
        cards.SetCards(Equipment.Find(info, user.hero.skills, user.hero.talent, boosters: []));
    }
}
