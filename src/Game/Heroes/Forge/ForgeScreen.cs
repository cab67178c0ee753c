using KX;
using KX.Content;
using Stage.Texts;
using Stage.Windows;
using Stage.Windows.Components;
using VL2.Database;
using VL2.Features;
using VL2.Online;
using VL2.Profiles;
using VL2.Rewards;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Heroes;

/// <summary>
/// The forge, where the smith makes artifacts from gold and shards. The player chooses the type and rarity, and sees the possible results.
/// </summary>
public sealed partial class ForgeScreen : Container
{
    private ProfileForgeState shown, shownChest;
    private ArtifactSlotType slotType = ArtifactSlotType.Weapon;
    private HeroInventoryItemRarity rarity;

    private static LocalProfile player => SocialUtils.player;

    private static ProfileForge forge => player.forge;

    private static ForgeTO.ForgeLevelTO[] levels => ServerTables.instance.forge.data.levels ?? [];

    /// <summary>Whether artifacts of the selected rarity are generated for a random card or talent. Better ones are predefined.</summary>
    private bool isOfParts => rarity <= HeroInventoryItemRarity.RARE;

    private ArtifactInfo[] lacking => [.. HeroInventoryManager.gear.all.OfType<ArtifactInfo>().Where(artifact => artifact.slotType == slotType
        && artifact.rarity == rarity && !player.heroInventoryOpenedItems.Contains(artifact.clientId)
        && player.heroes.Any(hero => hero.level > 0 && artifact.IsFor(hero.heroId)))];

    /// <summary>The player's cards, or their heroes' talents, for which an artifact of the selected type could be generated.</summary>
    private DeckCard[] improvable => [.. from card in slotType == ArtifactSlotType.Amulet
            ? player.heroes.Where(hero => hero.level > 0).SelectMany(hero => hero.info?.talentSkills ?? []).Select(own => DeckCard.Of(own.skill))
            : player.skills.items.Select(own => DeckCard.Of(SkillsManager.GetSkill(own.clientId)))
        where card != null && ArtifactGenerator.FindUpgrades(card.skill, slotType).Any()
        select card];

    public override WindowObject? GetNavigationDefault()
        => take.active ? take : wait.active ? wait : sorts[(int)slotType - 1];

    public override void OnInit()
    {
        base.OnInit();
        FeaturesManager.MarkAsKnown(FeatureId.Forge);
        foreach (var (index, sort) in sorts.Index())
        {
            sort.SetIcon(AnvilItemView.GetSign((ArtifactSlotType)(index + 1)));
            sort.SetText($"Smith|{(ArtifactSlotType)(index + 1)}");
            sort.SetCallback(() => Choose((ArtifactSlotType)(index + 1), rarity));
        }
        foreach (var (index, button) in rarities.Index()) button.SetCallback(() => Choose(slotType, (HeroInventoryItemRarity)index));
        make.SetText("Smith|Make");
        make.SetCallback(() => Buy(make, callback => NetworkManager.CreateArtifact(new() { type = (int)slotType, rarity = (int)rarity }, callback)));
        grow.SetText("Smith|Grow");
        grow.SetCallback(() => Buy(grow, NetworkManager.UpgradeForge));
        buyPlace.SetText("Smith|Place");
        buyPlace.SetCallback(() => Buy(buyPlace, NetworkManager.BuyArtifactPlace, hasWorked =>
        {
            if (hasWorked) Take();
        }));
        wait.SetCallback(Wait);
        timeLeft.SetTime(() => forge.secondsLeft);
        take.SetCallback(Take);
        this.Follow(Refresh, CallbackEventType.ForgeChanged, CallbackEventType.HeroInventoryChanged, CallbackEventType.UserStorageChanged,
            CallbackEventType.CargoesChanged, CallbackEventType.ResourcesChanged);
    }

    /// <summary>Refreshes the page as soon as the artifact or the chest is ready.</summary>
    protected override void Update(float elapsed)
    {
        base.Update(elapsed);
        if (shown != forge.state || shownChest != forge.chestState) Refresh();
    }

    private static void Buy(CostButtonComponent button, Action<Action<ResponseData<ForgeExtendedResponseTO>>> request, Action<bool>? onEnd = null)
        => new Purchase<ForgeExtendedResponseTO>(button) { request = request }.Start(onEnd);

    /// <summary>Selects the type and rarity of the order, before or after the window opens.</summary>
    public void Choose(ArtifactSlotType slotType, HeroInventoryItemRarity rarity)
    {
        (this.slotType, this.rarity) = (slotType, rarity);
        if (isOnScreen) Refresh();
    }

    private void Refresh()
    {
        shown = forge.state;
        shownChest = forge.chestState;
        if (levels.Length == 0) return;
        leftChest.Refresh();
        var rules = levels[int.Clamp(forge.level, 1, levels.Length) - 1];
        foreach (var (index, sort) in sorts.Index()) sort.kind = (int)slotType == index + 1 ? ButtonKind.Card : ButtonKind.Quiet;
        foreach (var (index, button) in rarities.Index())
            button.SetInfo(forge.CountShards((HeroInventoryItemRarity)index), (int)rarity == index, index <= rules.maxRarity);
        levelText.SetText("Smith|Level", forge.level, levels.Length);
        smithLevels.SetInfo(forge.level, levels);
        ShowGain(rules, levels.ElementAtOrDefault(forge.level));
        grow.active = forge.level < levels.Length;
        grow.SetInfo([new() { glyphs = new() { count = rules.upgradeGlyphPrice } }]);
        grow.kind = player.CanSpend(grow.cost) ? ButtonKind.Next : ButtonKind.Quiet;
        ShowOutcome(rules);
        ShowWork();
    }

    /// <summary>Describes the advantages of the smith's next level.</summary>
    private void ShowGain(ForgeTO.ForgeLevelTO now, ForgeTO.ForgeLevelTO? next)
    {
        gain.active = next != null;
        if (next == null) return;
        var percent = MathF.Round(100 - 100f * next.goldPrice![0] / now.goldPrice![0]);
        LocalizationKey learns = next.maxRarity == now.maxRarity ? default : "Smith|Learns", quicker = percent > 0 ? "Smith|Quicker" : default,
            rarity = $"Rarity|{(HeroInventoryItemRarity)next.maxRarity}";
        gain.SetText(() => $"{Localization.Get(learns, rarity)} {Localization.Get(quicker, percent)}".Trim());
    }

    private void ShowOutcome(ForgeTO.ForgeLevelTO rules)
    {
        var could = isOfParts ? [] : lacking;
        title.SetText("Smith|Outcome");
        rarityName.SetText($"Rarity|{rarity}");
        rarityName.color = Color.Lerp(GearPictureComponent.GetColor(rarity), Theme.chalk, 0.45f);
        explanation.SetText(isOfParts ? $"Smith|{slotType}Text" : could.Length > 0 ? "Smith|OneOf" : "Smith|AllThere");
        DeckCard[] improved = isOfParts ? improvable : [];
        cards.Fill<CardItemComponent>(improved.Length, (item, index) => item.SetInfo(improved[index]));
        pieces.Fill<GearPieceComponent>(could.Length, (button, index) => button.SetInfo(could[index]));
        make.SetInfo(
        [
            new() { shards = new() { rarity = (int)rarity, count = rules.shardPrice![(int)rarity][(int)rarity] } },
            new() { currency = new(Currency.Gold, rules.goldPrice![(int)rarity]) },
        ]);
        make.kind = player.CanSpend(make.cost) ? ButtonKind.Next : ButtonKind.Quiet;
        make.SetEnabledState(isOfParts || could.Length > 0);
        var seconds = rules.creationTimeSeconds![(int)rarity];
        workTime.SetText(() => Localization.Get("Smith|Time", TimeText.Write(seconds)));
    }

    private void ShowWork()
    {
        var unworn = player.userStorage.items.Where(item => HeroInventoryManager.Find(item.clientId) is ArtifactInfo).Sum(item => item.count);
        var places = forge.data.places;
        hooks.active = places > 0; // the number is 0 until the server has sent the forge's data
        var isFull = hooks.active && unworn >= places;
        if (isFull) hooks.SetText("Smith|Full", places);
        else hooks.SetText("Smith|Hooks", unworn, places);
        var item = FindItem();
        smithy.Show(item);
        wait.SetIcon(AnvilItemView.GetSign(item.slotType)); // the type in work, which may differ from the selected one
        take.SetIcon(item.made?.iconResource ?? AnvilItemView.GetSign(item.slotType));
        workTime.active = make.active = forge.state == ProfileForgeState.Idle;
        wait.active = forge.state == ProfileForgeState.Building;
        take.active = forge.state == ProfileForgeState.Ready && !isFull;
        buyPlace.active = forge.state == ProfileForgeState.Ready && isFull;
        buyPlace.SetInfo([new() { currency = new(Currency.Gold, forge.data.nextPlacePrice) }]);
    }

    /// <summary>The object on the anvil. If there is no work, it is a preview of the selected order.</summary>
    private AnvilItem FindItem() => forge.data.buildingArtifact is not { } work ? new(slotType, rarity, forge.state)
        : new((ArtifactSlotType)work.type, (HeroInventoryItemRarity)work.rarity, forge.state,
            forge.data.readyArtifact is { } ready ? HeroInventoryManager.Find(ready.clientId) : null);

    private void Wait() => WaitScreen.Open(new(GiftKinds.Make(GiftType.Artifact, 0, 1), () => forge.secondsLeft,
        (button, onEnd) => Buy(button, NetworkManager.SpeedUpArtifactBuilding, onEnd))
    {
        picture = AnvilItemView.GetSign((ArtifactSlotType)forge.data.buildingArtifact!.type),
    });

    /// <summary>Takes the finished artifact and shows it as a reward.</summary>
    private void Take() => new Claim<ForgeExtendedResponseTO>(take)
    {
        request = NetworkManager.TakeArtifactFromForge,
        drops = response => [new() { slots = [GiftKinds.Make(GiftType.Artifact, response.readyArtifact!.clientId, 1)] }],
    }.Start(hasWorked =>
    {
        if (hasWorked) smithy.Rejoice();
    });
}
