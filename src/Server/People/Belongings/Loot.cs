/*
 * Applies rewards to a person's document and keeps a tally of them beside it. Each Add method
 * changes the person at once, so the tallies serve only isEmpty and ToRecord, which builds the
 * answer after everything is added. Runes, copies, souls and emotions that find no use pass
 * through Add(Currency, int) as gold. Copies and souls are handed out by Share, which draws on the
 * turn's chance.
 */
using Server.Economy;
using VL2.Database;
using VL2.ServerApi;
using Type = VL2.ServerApi.Gifts.Type;

namespace Server.People;

/// <summary>Gives a person one thing after the other, and remembers all of it for the answer.</summary>
internal sealed class Loot(Turn turn)
{
    private readonly Person person = turn.person;
    private readonly EconomyData economy = turn.economy;
    private readonly Dictionary<Currency, int> money = [];
    private readonly Dictionary<int, int> copies = [], souls = [];
    private readonly List<int> heroes = [], emotions = [];
    private int passPoints;
    private ChestKind chest;

    /// <summary>
    /// Money is summed, not counted, because an entry of 0 gold arises whenever nothing is left
    /// over to convert.
    /// </summary>
    public bool isEmpty => money.Values.Sum() + copies.Count + souls.Count + heroes.Count + emotions.Count + passPoints == 0;

    public void Add(Reward reward, OwnedHero? hero = null)
    {
        reward = economy.worth.Today(reward);
        foreach (var (currency, count) in Money.Of(reward))
            if (currency == Currency.Runes) AddRunes(count);
            else Add(currency, count);
        // With 1 as the number of kinds, the first card drawn takes all it needs, and others only
        // get what remains.
        if (reward.copies > 0) AddCopies(reward.copies, 1, hero == null ? person.cards : FindCards(hero));
        AddSouls(reward.souls, hero == null ? person.heroes : [hero]);
        for (var i = 0; i < reward.emotions; i++) AddEmotion();
        passPoints += reward.passPoints;
        person.season.passPoints += reward.passPoints;
        // The kind is kept for ToRecord. A later chest replaces it, so the answer names only the
        // last one.
        if (reward.chest != ChestKind.None) new ChestContent(turn, this).Add(chest = reward.chest);
    }

    public void Add(Currency currency, int count)
    {
        var before = person.balance.GetValueOrDefault(currency);
        // The sum is formed as a long and capped at int.MaxValue, so that a large balance can't
        // wrap round to a negative one.
        person.balance[currency] = (int)Math.Min(int.MaxValue, (long)before + count);
        money[currency] = money.GetValueOrDefault(currency) + count;
    }

    /// <summary>Those that the player's own tree can't use any more become gold.</summary>
    private void AddRunes(int count)
    {
        // If the tree lacks 100 runes and the balance holds 70, then 30 of 50 new runes are kept
        // and 20 become gold. The lower bound of 0 covers a balance that already exceeds the need.
        var needed = Math.Clamp(person.tree.CountMissing(economy.accountTree) - person.balance.GetValueOrDefault(Currency.Runes), 0, count);
        if (needed > 0) Add(Currency.Runes, needed);
        Add(Currency.Gold, (count - needed) * economy.worth.rune);
    }

    /// <summary>Copies that nobody needs any more become gold.</summary>
    /// <param name="kinds">Of how many different cards they are.</param>
    public void AddCopies(int count, int kinds, IEnumerable<OwnedCard> cards)
        => Add(Currency.Gold, economy.worth.copy * Share(count, kinds, cards, card => card.CountNeeded(economy), (card, part) =>
        {
            card.copies += part;
            copies[card.clientId] = copies.GetValueOrDefault(card.clientId) + part;
        }));

    /// <inheritdoc cref="AddCopies"/>
    public void AddSouls(int count, IEnumerable<OwnedHero> owners)
        => Add(Currency.Gold, economy.worth.soul * Share(count, 1, owners, hero => hero.CountNeeded(economy), (hero, part) =>
        {
            hero.souls += part;
            souls[hero.clientId] = souls.GetValueOrDefault(hero.clientId) + part;
        }));

    /// <summary>A card that the person didn't have.</summary>
    public void AddCard(int clientId)
    {
        person.cards.Add(new OwnedCard { clientId = clientId });
        // The new card counts as one copy in the answer, although no copies are added to the card
        // itself.
        copies[clientId] = copies.GetValueOrDefault(clientId) + 1;
    }

    public void AddHero(int clientId)
    {
        // The spread makes a new collection, so that later changes to this hero's emotions don't
        // reach the economy's start data.
        person.heroes.Add(new OwnedHero { clientId = clientId, emotions = [.. economy.start.emotions] });
        heroes.Add(clientId);
    }

    /// <summary>One that the person doesn't have yet. Whoever has all of them gets gold.</summary>
    private void AddEmotion()
    {
        // Searched anew for each emotion, so that one added by the previous call is no longer
        // among the missing.
        var missing = turn.server.records.Get<EmotionInfo>(emotion => !turn.HasEmotion(emotion.clientId)).ToArray();
        if (missing.Length == 0)
        {
            Add(Currency.Gold, economy.worth.emotion);
            return;
        }
        emotions.Add(missing[turn.chance.Next(missing.Length)].clientId);
        person.emotions.Add(emotions[^1]);
    }

    /// <summary>
    /// Reads the tallies without clearing them. Currencies with a sum of 0 are left out, since
    /// conversions can leave such entries.
    /// </summary>
    public DropItemResponseTO ToRecord() => new()
    {
        chestId = (int)chest,
        slots =
        [
            .. money.Where(part => part.Value > 0).Select(part => GiftTable.Make(part.Key, part.Value)),
            .. copies.Select(part => GiftTable.Make(Type.Card, part.Key, part.Value)),
            .. souls.Select(part => GiftTable.Make(Type.Soul, part.Key, part.Value)),
            .. heroes.Select(hero => GiftTable.Make(Type.Hero, hero, 1)),
            .. emotions.Select(emotion => GiftTable.Make(Type.Emotion, emotion, 1)),
            .. passPoints == 0 ? [] : new[] { GiftTable.Make(Type.ChallengePoint, ChallengesTO.BattlePass, passPoints) },
        ],
    };

    private IEnumerable<OwnedCard> FindCards(OwnedHero hero)
    {
        // Only cards that the person already owns can receive copies, even if the hero's deck has
        // others.
        var deck = hero.GetCards(turn.server.records);
        return person.cards.Where(card => deck.Contains(card.clientId));
    }

    /// <summary>Hands something out by chance, but to nobody more than they need. Returns what is left over.</summary>
    private int Share<T>(int count, int kinds, IEnumerable<T> takers, Func<T, int> countNeeded, Action<T, int> give)
    {
        if (count == 0) return 0;
        var open = takers.Where(taker => countNeeded(taker) > 0).ToArray();
        turn.chance.Shuffle(open);
        // Rounded up, so that the portions cover the whole count: 10 copies of 3 kinds make
        // portions of 4, 4 and 2.
        var portion = (count + kinds - 1) / kinds;
        // Further rounds hand out what remains after takers needed less than a portion. The filter
        // asks for the need again, so give must lower what countNeeded returns, or takers would
        // get too much.
        for (; count > 0 && open.Length > 0; open = Array.FindAll(open, taker => countNeeded(taker) > 0))
            foreach (var taker in open)
            {
                var part = Math.Min(Math.Min(portion, count), countNeeded(taker));
                // The part is 0 once count is used up, and the remaining takers go without.
                if (part == 0) break;
                give(taker, part);
                count -= part;
            }
        return count;
    }
}
