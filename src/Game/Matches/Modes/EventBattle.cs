using KX.Content;
using Stage.Drawing;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Database.Managers;
using VL2.Events;
using VL2.Events.Battles;
using VL2.Managers.Multiplayer;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.ServerApi.Gifts;
using static VL2.ServerApi.ProfileResponseTO.RegimesTO;

namespace VL2.Matches;

/// <summary>The battle of an event: a match type with its own rules that is available only during the event.</summary>
public sealed class EventBattle
{
    private readonly CurrentEvent current;
    private readonly ChallengesResponseTO.ChallengeItemTO.BattleTO battle;
    private readonly CustomRulesInfo? rules;

    private EventBattle(CurrentEvent current, ChallengesResponseTO.ChallengeItemTO.BattleTO battle)
    {
        (this.current, this.battle) = (current, battle);
        rules = DatabaseManager.GetFilteredFirst<CustomRulesInfo>(rules => rules.clientId == battle.rules?.FirstOrDefault());
    }

    /// <summary>The name of the special rules; the name of the event if there are no special rules.</summary>
    public LocalizationKey title => rules?.title ?? current.title;

    private string difference => rules?.Describe() ?? Localization.Get("Booster|Battle");

    public PictureId picture => rules?.GetIconResource(IconSize.Normal) ?? current.picture;

    /// <summary>The boosters that the player has for the battle, today's free one first; null if the event has no boosters.</summary>
    public Card[]? boosters
    {
        get
        {
            if (current.rules.boosters == null) return null;
            var (own, today) = (current.progress.boosters ?? [], SocialUtils.player.dailyBoosters);
            var lent = today.skills.Where(card => !Array.Exists(own, booster => booster.skillId == card));
            return
            [
                .. lent.Select(card => new Card { skillId = card, count = 1 }), .. own.OrderByDescending(card => today.IsDailyBooster(card.skillId)),
            ];
        }
    }

    public LocalizationKey eventTitle => current.title;

    /// <summary>The event points for a victory with the hero who is chosen for the next battle.</summary>
    public int points
    {
        get
        {
            var heroes = new EventHeroes(current);
            return heroes.GetPoints(heroes.leader);
        }
    }

    /// <summary>Seconds until the event ends. Before it has begun, seconds until it begins.</summary>
    public double secondsLeft => current.secondsLeft;

    /// <summary>The price of each battle, in tokens of the event.</summary>
    public CostTO[] price => current.battlePrice;

    /// <summary>Whether the event runs already.</summary>
    public bool isOpen => current.phase == ChallengePhase.Active;

    public Poster poster => new()
    {
        place = current.picture,
        figures = [new() { picture = picture, position = new(-52, 42), height = 46 }],
    };

    /// <summary>Describes in a text what is special about this battle.</summary>
    public void Explain(TextComponent text)
    {
        var kind = (BattleType)battle.like;
        var title = kind is BattleType.FFA1x1 or BattleType.Rating ? null : BattleModesManager.GetInfo(kind)?.title;
        text.SetText(() => title is { } like ? Localization.Get("Regime|EventLike", Localization.Get(like), difference) : difference);
    }

    /// <returns>Like <see cref="FindShown"/>, but null until the event has started.</returns>
    public static EventBattle? Find(int number) => FindShown(number) is { isOpen: true } open ? open : null;

    /// <returns>The battle of an event that hasn't ended; null if the event has none. Also null for hero trials, which have their own page.</returns>
    public static EventBattle? FindShown(int number)
        => CurrentEvent.Find(number) is { phase: not ChallengePhase.Finished, rules: { battle: { } battle, heroChallenges: null } } current
            ? new(current, battle)
            : null;

    /// <summary>
    /// Returns the entries for event battles in the list of match types: one for each active event, or otherwise one for the next event. Empty if
    /// there is none.
    /// </summary>
    public static BattleModeItemTO[] ListModes()
    {
        var mode = BattleModesManager.GetInfo(BattleType.Challenge)!;
        return BattleModesManager.IsLocked(mode, SocialUtils.player) ? [new() { clientId = mode.clientId, isActive = true }]
            : [.. from current in CurrentEvent.GetAll().Where(current => FindShown(current.number) != null)
                      .TakeWhile((current, index) => index == 0 || current.phase == ChallengePhase.Active)
                  select new BattleModeItemTO { clientId = mode.clientId, customId = current.number, isActive = true }];
    }

    /// <summary>
    /// Searches for opponents for the battle of an event, if the player can play online now and has enough tokens. Players with boosters first choose
    /// which boosters to use.
    /// </summary>
    public static void Begin(Pictures pictures, int number)
    {
        if (Find(number) is { } found) OnlinePlay.Open(pictures, () => found.Begin(pictures));
    }

    /// <summary>Searches for an opponent for a hero's next trial, if the player has the tokens.</summary>
    public static void BeginTrial(Pictures pictures, int number, int heroId)
    {
        if (CurrentEvent.Find(number) is { } current)
            OnlinePlay.Open(pictures, () => Pay(current, () => OnlinePlay.Search(pictures, MatchRequests.PrepareTrial(number, heroId))));
    }

    private void Begin(Pictures pictures) => Pay(current, () =>
    {
        var number = current.number;
        if (boosters is [_, ..]) WindowSystem.Show<BoostersSelectionScreen>(screen => screen.OnParametersPass(pictures, number));
        else OnlinePlay.Search(pictures, MatchRequests.PrepareChallenge(number));
    });

    /// <summary>Continues if the player has enough tokens for a battle. Otherwise first shows where to get more.</summary>
    private static void Pay(CurrentEvent current, Action onContinue)
    {
        if (current.progress.tokens >= (current.rules.battle?.tokens ?? 0)) onContinue();
        else PurchasesManager.ShowPopup(current.battlePrice, hasEnough =>
        {
            if (hasEnough) onContinue();
        });
    }
}
