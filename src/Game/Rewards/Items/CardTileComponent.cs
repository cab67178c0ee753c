using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Profiles;

namespace VL2.Rewards;

/// <summary>
/// A small card that can be won. A press explains the card in a tooltip. If the card is itself part of a tooltip, that tooltip closes.
/// </summary>
public sealed class CardTileComponent : ButtonComponent
{
    private readonly CardComponent view = new();
    private string title = "";

    public CardTileComponent()
    {
        kind = ButtonKind.Bare;
        layout = StackLayout.instance;
        padding = 0;
        Add(view);
    }

    public override string description => $"button \"{title}\"";

    public void SetInfo(DeckCard card, float height)
    {
        this.Size(height * CardComponent.Aspect, height);
        title = Localization.Get(card.info.GetTitle());
        view.SetInfo(card, new CardState(isNew: SocialUtils.player.skills.GetSkillById(card.clientId) == null));
        SetCallback(() => Explain(card));
        purpose = card.Describe;
    }

    private void Explain(DeckCard card)
    {
        var tip = window as TipWindow;
        var source = tip?.source ?? this;
        tip?.Hide();
        Tips.Explain(source, new RewardTipComponent(GameResourcesManager.Get(card.clientId, GiftType.Card)));
    }
}
