using Stage.Texts;
using VL2.Database;
using VL2.Heroes;
using VL2.Profiles;
using VL2.UI;

namespace VL2.People;

/// <summary>A visit to a computer player whom everybody knows: whom they lead, what they take along, and when they are at home.</summary>
public sealed partial class NeighbourScreen : Container
{
    /// <summary>How many levels of a village one strength counts for. Who plays better has the larger village.</summary>
    private const int LevelsOfStrength = 4;

    private BotFriendInfo info = null!;

    public void OnParametersPass(BotFriendInfo info) => this.info = info;

    public override void OnInit()
    {
        base.OnInit();
        var (neighbour, hero) = (new BotProfile(info), info.heroInfo!);
        village.SetOwner(LevelsOfStrength * (int)info.aiComplexity, hero, new() { clientId = hero.clientId });
        face.SetInfo(neighbour);
        userName.SetText(info.nameLocalized);
        saying.SetText(info.saying.IsNone() ? "Friends|Computer" : info.saying);
        strength.SetText("Neighbour|Strength", Localization.Get($"Complexity|{info.aiComplexity}"));
        actions.SetInfo(neighbour.serverUserId);
        hours.SetInfo(info);
        figure.SetInfo(hero, hero.GetLook(0), info.portrait);
        title.SetText(hero.GetTitle());
        character.SetText(hero.GetDescription());
        rules.Fill<HouseRuleComponent>(info.playerCustomRules.Count, (item, index) => item.SetInfo(info.playerCustomRules[index]));
        ShowCards();
    }

    private void ShowCards()
    {
        DeckCard[] all = [.. info.skills.Select(card => DeckCard.Of(card.header)).Append(DeckCard.Of(info.talent)).OfType<DeckCard>()];
        cards.Fill<CardItemComponent>(all.Length, (item, index) => item.SetInfo(all[index]));
    }
}
