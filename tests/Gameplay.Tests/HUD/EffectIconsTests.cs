using KX;
using Stage.Scene;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Gameplay.HUD;
using VL2.Gameplay.Modules.Gameplay;

namespace Gameplay.Tests.HUD;

public class EffectIconsTests
{
    private readonly PlayedMatch match = new("battle/skills");

    private IEnumerable<Sprite> boards
        => match.gameplay.layers.signs.FindAllInChildren<Sprite>().Where(sprite => sprite.picture?.id == "sign/lasting");

    private Vector2[] signs => [.. boards.Select(board => board.parent!.position)];

    [Fact]
    public void EachSkillOnABuildingHasASignUntilItEnds()
    {
        var target = match.points.Find(point => point.owner.info.isNeutral)!;
        Cast(0, target);
        Cast(4, target);
        match.driver.Run(1);
        Assert.InRange(Vector2.Distance(signs[0], signs[1]), 28, 60); // side by side
        match.driver.Run(6);
        Assert.Empty(signs);
    }

    /// <summary>The larger the interface, the less room there is around a building.</summary>
    [Fact]
    public void LargeEffectIconsDontOverlapEachOtherOrNumber()
    {
        match.driver.Resize(1280, 720, 2);
        var target = match.points.Find(point => point.owner.info.isNeutral)!;
        Cast(0, target);
        Cast(4, target);
        match.driver.Run(1);
        Rect[] places = [.. boards.Select(board => FindPlace(board.parent!, board.picture!.size))];
        Assert.False(places[0].Overlaps(places[1]));
        Assert.DoesNotContain(places, match.gameplay.points[target.index].hud.place.Overlaps);
    }

    /// <summary>Players don't know all cards by their pictures, and other players' cards least of all.</summary>
    [Fact]
    public void EffectIconTooltipNamesItsSkill()
    {
        var target = match.points.Find(point => point.owner.info.isNeutral)!;
        Cast(0, target);
        match.driver.Run(1);
        var (sign, card) = (signs.Single(), match.battle.skills.FindItemBySlotIndex(match.me, 0)!.skillInfo!);
        match.driver.Move(sign);
        match.driver.Run(1);
        Assert.Contains(WindowSystem.Find<SkillTipWindowType>()!.FindAllInChildren<TextComponent>(),
            text => text.text == Localization.Get(card.skillDescription!.title));
        match.driver.ClickAt(sign);
        match.driver.Run(1);
        Assert.False(WindowSystem.IsOpen<SkillTipWindowType>());
    }

    private static Rect FindPlace(Node sign, Vector2 size)
    {
        var corner = sign.position - size * sign.scale / 2;
        return new(corner.x, corner.y, size.x * sign.scale.x, size.y * sign.scale.y);
    }

    private void Cast(int slot, PointInfo target)
    {
        match.me.SetEnergyLevel(1000);
        match.me.ActivateSkillElement(slot, 0, target.position);
    }
}
