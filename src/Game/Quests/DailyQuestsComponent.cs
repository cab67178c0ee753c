using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;
using VL2.UI.Components;
using static VL2.Profiles.CallbackEventType;

namespace VL2.Quests;

/// <summary>
/// All that there is to do: what the day, the week and the season ask for, and the deeds. Somebody from the village keeps the board, and hands out
/// the gifts of the day.
/// </summary>
public sealed class DailyQuestsComponent : WindowComponent
{
    private const float NarrowestBoard = 320;

    private readonly LoadingComponent loading;
    private readonly VillagerComponent villager = new();
    private readonly ClosedQuestsComponent closed = new();
    private readonly QuestBoardComponent[] boards = [new DayBoardComponent(), new WeekBoardComponent(), new SeasonBoardComponent()];
    private readonly GuestBoardComponent[] guests = GuestBoardComponent.CreateAll();
    private readonly Group open = new() { layout = new GridLayout(NarrowestBoard, Theme.gap, 3) };
    private readonly DeedsComponent deeds = new();
    private readonly NextClaim next = new();

    /// <summary>The texts of all rows on all boards, and the names of the boards. Each group is written in one size.</summary>
    private readonly AlikeTexts words = new(), titles = new();

    public DailyQuestsComponent()
    {
        var page = new Group { layout = LineLayout.Column(0) };
        page.Add(villager);
        foreach (var guest in guests) page.Add(guest.Margin((0, 0, 0, Theme.gap)));
        foreach (var board in boards) open.Add(board).header.title.alike = titles;
        foreach (var part in (WindowObject[])[open, closed, deeds.Margin((0, Theme.smallGap, 0, 0))]) page.Add(part);
        loading = Add(new LoadingComponent(page));
        this.Follow(Refresh, QuestsChanged, MetaQuestsChanged, ChallengesChanged, FeaturesChanged, FreeUsesChanged, PremiumChanged);
    }

    /// <summary>Asks the server when the player comes to look at the page. What is there stays in view until it has answered.</summary>
    protected override void OnEnabled()
    {
        base.OnEnabled();
        foreach (var board in boards) board.Sort();
        foreach (var guest in guests) guest.Sort();
        Refresh();
        loading.Load(answer => QuestsManager.RequestData(hasQuests => MetaQuestsManager.RequestData(hasTasks => answer(hasQuests && hasTasks))));
    }

    private void Refresh()
    {
        if (!isActiveInTree) return; // whatever changes now shall move when the player looks
        if (QuestsManager.GetService().IsValid && MetaQuestsManager.GetData().isKnown) loading.SetFilled();
        closed.active = QuestsManager.matchesToOpen > 0;
        open.active = !closed.active;
        if (closed.active) closed.UpdateInfo();
        else foreach (var board in boards) board.UpdateInfo();
        foreach (var guest in guests) guest.UpdateInfo();
        foreach (var row in this.FindAllDown<QuestTaskItemComponent>()) row.words.alike = words;
        deeds.UpdateInfo();
        ButtonComponent[] claims = [villager.gifts.take, .. guests.SelectMany(guest => guest.ready),
            .. open.active ? boards.SelectMany(board => board.ready) : [], .. deeds.ready];
        next.Mark(claims);
        villager.UpdateInfo(hasRewards: claims.Length > 1);
    }
}

/// <summary>Marks what can be taken: all of it is green, and only the next thing is golden. It hops when its turn comes.</summary>
internal sealed class NextClaim
{
    private ButtonComponent? next;

    /// <param name="claims">All buttons that take something, and maybe some that can't be seen now.</param>
    public void Mark(params IEnumerable<ButtonComponent> claims)
    {
        var last = next;
        next = null;
        foreach (var claim in claims)
        {
            if (claim.isVisible) next ??= claim;
            claim.isGift = true;
            claim.kind = claim == next ? ButtonKind.Next : ButtonKind.Quiet;
            claim.SetColor(claim == next ? null : Theme.good);
        }
        if (next != last) next?.motion.Hop();
    }
}
