using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Database.Map;
using VL2.Managers.Multiplayer;
using VL2.People;
using VL2.Profiles;
using VL2.Views;

namespace VL2.Matches;

public sealed partial class RoomMemberScreen
{
    private const float Width = 640, SeatWidth = 170;

    /// <summary>The harmless button that is selected first; null if the only button is the one that removes the person.</summary>
    private ButtonComponent? harmless;

    protected override void BuildLayout(UiBuilder ui)
    {
        ButtonComponent[] buttons = [.. Buttons(ui)];
        harmless = buttons is [var first, _, ..] ? first : null;
        var name = new PremiumUsernameComponent { role = TextRole.Heading };
        name.SetInfo(room.FindName(userId), Array.Exists(room.slots, slot => slot.user.id == userId && slot.user.premiumFlag));
        ui.Popup(Width,
            [name, .. userId < 0 && BotFriends.Find(userId) == null ? [Strength(ui)] : Array.Empty<WindowObject>(),
                .. isSeated && room.IsHost() ? [ui.Text("Room|Swap"), Others(ui)] : Array.Empty<WindowObject>(), ui.Centered(buttons)]);
        ui.Module(new BackgroundCloseable());
    }

    private VariantsComponent Strength(UiBuilder ui)
    {
        var choice = ui.Variants(() => [.. strengths.Select(strength => Localization.Get($"Complexity|{strength}"))]);
        choice.SetWithoutNotify(Array.IndexOf(strengths, room.slots[index].custom!.complexity));
        choice.SetCallback(chosen => room.InviteBot(strengths[chosen], index));
        return choice;
    }

    /// <summary>Creates buttons to swap this seat with another one. Seats in the player's own team come first.</summary>
    private Group Others(UiBuilder ui) => ui.Grid(SeatWidth, [.. from slot in room.slots.Index()
        where slot.Index != index
        orderby !IsAtOwnSide(slot.Item)
        select CreateSeat(ui, slot.Index, slot.Item)]);

    private ButtonComponent CreateSeat(UiBuilder ui, int place, Matching.PlayerConnectionInfo slot)
    {
        var seat = ui.Button(default, PlayerPortrait.Of(slot.user));
        if (slot.owner == 0) seat.SetText("Room|Free");
        else seat.SetText(() => room.FindName(slot.owner));
        seat.SetColor(DatabaseManager.GetFilteredFirst<PlayerInfo>(side => side.color == slot.info.color)!.GetPalette()?.uiColor);
        seat.SetCallback(() => Do(() => room.SwitchSlots(index, place)));
        return seat.Align(Align.Stretch);
    }

    private bool IsAtOwnSide(Matching.PlayerConnectionInfo slot)
        => room.matchingResult.mode == Mode.COOP && room.slots.ElementAtOrDefault(room.GetSlotIndex(room.userId))?.info.team == slot.info.team;

    private IEnumerable<ButtonComponent> Buttons(UiBuilder ui)
    {
        if (ProfilePopupScreen.CanOpen(userId)) yield return Button("Room|Profile", () => ProfilePopupScreen.Open(userId));
        if (userId > 0 && isSeated && LocalGuestId.GetChannel(userId) == 0) yield return Button("Room|LetWatch", () => room.MoveToSpectator(userId));
        if (room.IsSpectator(userId) && room.FindSeatForWatcher() is >= 0 and var free)
            yield return Button("Room|GiveSeat", () => room.MoveToSlot(userId, free));
        var away = ui.Button("Room|SendAway");
        away.SetCallback(SendAway);
        yield return away;

        ButtonComponent Button(LocalizationKey text, Action action)
        {
            var button = ui.Button(text);
            button.SetCallback(() => Do(action));
            return button;
        }
    }
}
