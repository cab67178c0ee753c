using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Gameplay;
using VL2.Profiles;
using static VL2.Gameplay.PlayerStatistic;

namespace VL2.Matches;

/// <summary>A card after a match: how often it was cast, and how many enemies it has beaten, if it does such things.</summary>
internal sealed class CardDeedsComponent : WindowComponent
{
    private const float Size = 60, SignSize = 18;

    public CardDeedsComponent(EquippedCard card, StatisticValues deeds)
    {
        layout = new LineLayout(true, 2);
        var picture = Add(new EquipmentComponent(Size, hasLevels: true));
        picture.SetCards([card]);
        if (card.slot < 0) return;
        AddNumber(NA.X(Count(Key.SkillSlot1)));
        if (Count(Key.SkillSlot1AffectedUnits) is > 0 and var beaten) AddNumber($"{beaten}", "icon/skull");

        int Count(Key first) => (int)deeds.Get(first + (byte)card.slot);
    }

    private void AddNumber(string number, string? sign = null)
    {
        var line = Add(new Group { layout = new LineLayout(false, 2, Align.Center) });
        if (sign != null) line.Add(new ImageComponent { picture = sign }.Size(SignSize, SignSize).Align(Align.Center));
        line.Add(new TextComponent { role = TextRole.Strong }.Align(Align.Center)).SetValue(number);
    }
}
