using Stage.Sounds;
using Stage.Windows;
using VL2.Database;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>Copies of one card, which turns over.</summary>
internal sealed class StepCardsComponent : StepThingComponent
{
    private const float FirstLook = 0.4f, TurnTime = 0.36f;

    private readonly CardComponent card;
    private readonly GrowthComponent growth;

    public StepCardsComponent(DropEntry entry) : this(entry, new CardComponent()) { }

    private StepCardsComponent(DropEntry entry, CardComponent card) : base(entry, card, FirstLook + TurnTime)
    {
        this.card = card;
        var shown = DeckCard.Of(entry.card)!;
        card.SetInfo(shown, CardState.Of(SocialUtils.player.skills.GetSkillById(entry.id)));
        if (entry.isNew) AddWords(TextRole.Heading).SetText("Reveal|New");
        AddWords(TextRole.Body, maxLines: 3).SetValue(shown.ownSkill.Describe());
        growth = words.Add(GrowthComponent.OfCopies(entry));
        At(Arrival + FirstLook, () => Sound.Play("reveal/turn"));
    }

    protected override float length => base.length + Theme.countTime;

    protected override Pose GetPose(float sinceArrival)
    {
        var turn = float.Clamp((sinceArrival - FirstLook) / TurnTime, 0, 1);
        card.isFaceDown = turn < 0.5f;
        return turn is 0 or 1 ? Pose.Pop(sinceArrival) : new(new(MathF.Abs(MathF.Cos(turn * MathF.PI)), 1 + 0.08f * MathF.Sin(turn * MathF.PI)));
    }

    protected override void ShowWords()
    {
        base.ShowWords();
        growth.Grow();
    }
}
