using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Database.Map;
using VL2.Gameplay;
using VL2.Managers.Multiplayer;
using VL2.Managers.Rooms;
using VL2.Profiles;

namespace VL2.Matches;

/// <summary>All seats of a room side by side, with allies next to each other. Players who arrive jump into their seat.</summary>
internal sealed class PlayerSlotsComponent : WindowComponent
{
    private const float BetweenTeams = 14;

    private static readonly LineLayout row = LineLayout.Row(Theme.smallGap, Align.Center);

    private readonly List<PlayerSlotItemComponent> items = [];

    /// <summary>The ids of the players who were shown last; null before the first update.</summary>
    private HashSet<long>? known;

    public PlayerSlotsComponent() => layout = row;

    /// <summary>The height of the seats, if there is enough space.</summary>
    public float rowHeight { get; init; }

    /// <param name="onPressed">Called with the index of the seat that was pressed.</param>
    public void SetInfo(MapHeader map, Room room, Action<int> onPressed)
    {
        var (slots, isTeamMatch) = (room.slots, room.matchingResult.mode == Mode.COOP);
        if (items.Count != slots.Length) Build(slots.Length);
        var order = Enumerable.Range(0, slots.Length).OrderBy(index => isTeamMatch ? slots[index].info.team : default).ToArray();
        var (own, hasOthersHere) = (room.GetSlotIndex(room.userId), LocalPlayers.guests.Count > 0);
        foreach (var (item, index) in items.Zip(order))
        {
            var slot = slots[index];
            var isAlly = isTeamMatch && own >= 0 && slot.info.team == slots[own].info.team;
            Func<string>? relation = null;
            if (slot.isHere) relation = () => LocalPlayers.GetName(slot.user.id, isAlone: !hasOthersHere);
            else if (isAlly && slot.user.id != 0) relation = () => Localization.Get("Match|Ally");
            item.SetInfo(map.GetPlayerByColor(slot.info.color), slot, relation, room.IsHost(), isNews: known?.Contains(slot.user.id) == false);
            item.meaning = slot.user.id > 0 ? DescribeHero(slot.user.hero) : default; // computer players get their final cards when the battle begins
            if (room.NeedsHero(slot)) item.ShowHeroNeeded();
            item.SetWinner(room.matchingResult.room?.winners?.Contains(slot.user.id) == true);
            item.SetCallback(() => onPressed(index));
        }
        for (var i = 1; i < order.Length; i++)
            items[i].Margin((isTeamMatch && slots[order[i]].info.team != slots[order[i - 1]].info.team ? BetweenTeams : 0, 0, 0, 0));
        known = [.. slots.Select(slot => slot.user.id)];
    }

    /// <summary>Describes a player's hero: the name, the level and the cards.</summary>
    private static LocalizationKey DescribeHero(Matching.HeroChoice brought)
    {
        if (HeroesManager.GetInfo(brought.clientId) is not { } hero) return default;
        var cards = Equipment.Find(hero, brought.skills, brought.talent, boosters: []).Select(brings => Localization.Get(brings.card.title));
        return $"{Localization.Get("Teams|Hero", hero.GetTitle(), brought.level)}: {string.Join(", ", cards)}";
    }

    protected override void ArrangeParts()
    {
        var height = MathF.Min(rowHeight, size.y);
        row.Arrange([.. items], new(0, size.y - height, size.x, height));
    }

    private void Build(int count)
    {
        foreach (var item in items) RemovePart(item);
        items.Clear();
        for (var i = 0; i < count; i++) items.Add(AddPart(new PlayerSlotItemComponent()));
    }
}
