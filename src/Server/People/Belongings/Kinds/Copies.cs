using VL2.ServerApi;

namespace Server.People;

/// <summary>Copies of cards, which are needed to raise the cards to higher levels. Copies that the player can't use become gold.</summary>
public sealed class Copies : Belonging
{
    /// <summary>The maximum number of different cards among which the copies are divided. Others only get what these can't use.</summary>
    public int cards = 1;

    /// <summary>
    /// The number of the card that the copies are for; 0 for any card. Players who don't have this card get it in place of the first copy.
    /// </summary>
    public int card;

    public override CargoTO Show(int hero = 0)
        => new() { type = (int)GiftType.Card, card = new() { heroId = hero, skillId = card, count = count } };

    internal override int CountUseful(CallContext context, OwnedHero? hero)
        => IsNew(context) ? count : Math.Min(count, FindCards(context, hero).Sum(card => card.CountNeeded(context.economy)));

    internal override void Join(Belonging more)
    {
        base.Join(more);
        cards = Math.Min(count, cards + ((Copies)more).cards);
    }

    internal override void Give(RewardGrant grant, OwnedHero? hero)
    {
        var context = grant.context;
        var isNew = IsNew(context);
        if (isNew) grant.Add(new Card { id = card });
        var rest = isNew ? count - 1 : count;
        if (card == 0) rest = FirstCopies.Share(context, rest, hero, AddTo);
        rest = context.Share(rest, cards, FindCards(context, hero), card => card.CountNeeded(context.economy), AddTo);
        grant.AddGoldFor(this, rest);

        void AddTo(OwnedCard card, int part)
        {
            card.copies += part;
            grant.AddToAnswer(GiftType.Card, card.clientId, part);
        }
    }

    private bool IsNew(CallContext context) => card > 0 && !context.person.cards.Exists(own => own.clientId == card);

    private IEnumerable<OwnedCard> FindCards(CallContext context, OwnedHero? hero)
    {
        if (card > 0) return context.person.cards.Where(own => own.clientId == card);
        var deck = hero?.GetCards(context.server.records);
        return context.person.cards.Where(own => deck == null || deck.Contains(own.clientId));
    }
}
