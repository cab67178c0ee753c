using Stage.Drawing;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using Stage.Windows.Modules;
using VL2.Chat;
using VL2.Gameplay.HUD;
using VL2.Notifications;
using VL2.Quests;
using VL2.UI;

namespace VL2.Matches;

public sealed partial class PopupMenuScreen
{
    private const float Width = 620, WidthAside = 340, ButtonWidth = 250, CostHeight = 14;

    /// <summary>Room for the icon to the left of a caption.</summary>
    private static readonly float iconRoom = Theme.iconSize + 2 * Theme.smallGap;

    private readonly QuestsInMatchComponent quests = new() { active = false };
    private TextComponent continuesText = null!;
    private ButtonComponent continueButton = null!;

    protected override void BuildLayout(UiBuilder ui)
    {
        continuesText = ui.Text("Menu|GoesOn", TextRole.Strong).Align(Align.Center);
        var takesInvitations = gameplay.window is not MatchScreen { isCompetitive: true };
        var isAside = gameplay.hud?.keepsMapVisible == true && !(takesInvitations && NotificationsManager.GetList().Any()); // invitations need room
        var goal = new GoalComponent(gameplay.battle) { active = !gameplay.isWatched && !isAside };
        WindowObject invitations = takesInvitations && !isAside ? new NotificationsViewComponent(most: 1) : new Group { active = false };
        var call = new CallComponent { isSmall = true, layout = LineLayout.Row(Theme.smallGap), active = false };
        if (!isAside) call.Follow();
        var buttons = ui.Column(
            [LineUp(continueButton = ui.NextButton("Menu|Continue", "icon/arrow")), .. items.Where(IsOffered).Select(CreateButton)]);
        buttons.layout = new GridLayout(ButtonWidth, Theme.gap, isAside ? 1 : 2); // more columns would leave the sheet half empty with large texts
        var menu = ui.Popup(isAside ? WidthAside : Width,
        [
            .. NameOwner(), invitations, call, goal, continuesText, buttons, quests,
        ]);
        if (isAside) menu.side = gameplay.hud!.FindCorner(playerInput!).side;
        ui.Module(new BackgroundCloseable());
    }

    /// <summary>Creates the line with the name of the player who opened the menu, if several people play at this machine.</summary>
    private MenuOwnerComponent[] NameOwner()
        => playerInput != null && gameplay.playerInputs.Count > 1 ? [new MenuOwnerComponent(playerInput.player).Align(Align.Center)] : [];

    /// <summary>Creates the button of an item. If the item has a text about its consequence, this text is below the caption.</summary>
    private ButtonComponent CreateButton(PopupMenuSourceInfo.Item item)
    {
        var button = LineUp(new ButtonComponent { isEssential = true });
        button.SetText(item.keyCaption);
        button.SetIcon(item.icon);
        if (item.style == PopupMenuSourceInfo.Style.Red) button.SetColor(Theme.bad);
        button.SetCallback(() => DoAction(item));
        if (item.keyCost.IsNone()) return button;
        var cost = new TextComponent { role = TextRole.Small, textAlign = TextAlign.Center, maxLines = 1, bestFit = true };
        cost.SetText(item.keyCost);
        button.Add(cost.Align(Align.Stretch, Align.End).Margin((iconRoom, 0, 0, 0)));
        button.label.Align(Align.Stretch, Align.Start);
        button.maxLabelLines = 1;
        return button.MinHeight(Theme.buttonHeight + CostHeight);
    }

    /// <summary>Puts the icon at the left edge of a button, so that the icons of buttons below each other are aligned.</summary>
    private static ButtonComponent LineUp(ButtonComponent button)
    {
        button.layout = StackLayout.instance;
        button.icon.Align(Align.Start, Align.Center).Margin((Theme.smallGap, 0));
        button.label.Margin((iconRoom, 0, 0, 0));
        return button.Align(Align.Stretch);
    }
}
