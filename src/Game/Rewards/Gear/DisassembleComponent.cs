using Stage.Windows;
using Stage.Windows.Components;
using Stage.Windows.Layout;
using VL2.Database;
using VL2.Online;
using VL2.Profiles;
using VL2.ServerApi;
using VL2.UI.Popups;

namespace VL2.Rewards;

/// <summary>Takes gear apart. A slider sets the number if several equal pieces can be taken apart at once.</summary>
internal sealed class DisassembleComponent : WindowComponent
{
    private const float SliderWidth = 200;

    private static readonly ConfirmationPopupSourceInfo question = new()
    {
        header = "Gear|ApartTitle", text = "Gear|ApartText", buttonOk = "Gear|Apart", buttonCancel = "Common|Cancel",
    };

    private readonly SliderComponent slider = new();
    private readonly ButtonComponent button = new();
    private HeroInventoryItemInfo item = null!;
    private ProfileHero hero = null!;
    private PlacedItem? worn;

    public DisassembleComponent()
    {
        layout = LineLayout.Row(Theme.gap, Align.Center);
        Add(slider.Width(SliderWidth));
        Add(button.Grow());
        button.SetCallback(Ask);
        slider.SetCallback(_ => ShowParts());
    }

    public Action? TakenApart { get; set; }

    private int count => slider.active ? (int)slider.value : 1;

    /// <summary>What a piece is turned into: an artifact becomes a shard of its rarity, other gear becomes spare parts.</summary>
    private ResourceEffectItem remains => item is ArtifactInfo ? new(ResourceType.ArtifactShards, (int)item.rarity) : new(ResourceType.SpareParts);

    private int parts => item is ArtifactInfo ? 1 : count * HeroInventoryManager.GetSpareParts(item);

    public void SetInfo(HeroInventoryItemInfo item, ProfileHero? hero, PlacedItem? worn)
    {
        active = hero != null && worn?.isPermanent != true;
        if (!active) return;
        this.item = item;
        this.hero = hero!;
        this.worn = worn;
        button.SetIcon(remains.picture);
        var stored = worn != null || item is ArtifactInfo ? 1 : hero!.heroInventory.CountStored(item.clientId);
        slider.active = stored > 1;
        if (stored > 1) slider.SetRange(1, stored, wholeSteps: true);
        slider.SetWithoutNotify(1);
        ShowParts();
    }

    private void ShowParts()
    {
        if (slider.active) button.SetText("Gear|TakeSomeApart", count, parts);
        else button.SetText("Gear|TakeApart", parts);
    }

    /// <summary>Asks for confirmation, because gear can't be put together again.</summary>
    private void Ask() => WindowSystem.Show<ConfirmationPopupScreen>(popup =>
    {
        var title = GearText.GetTitle(item);
        popup.textParameters = [count > 1 ? $"{title} x{count}" : title];
        popup.OnParametersPass(question, TakeApart);
    });

    private void TakeApart()
    {
        var (left, amount) = (remains, parts);
        if (item is ArtifactInfo)
        {
            new Claim<DecomposeArtifactResponseTO>(button)
            {
                request = callback =>
                {
                    // the server must be told first that the artifact is no longer worn
                    if (worn != null) hero.heroInventory.TakeOut(worn);
                    hero.heroInventory.sync.SyncInventory(callback: _ => NetworkManager.DecomposeArtifact(item.clientId, callback));
                },
            }.Start(hasWorked => ShowResult(hasWorked, left, amount));
            return;
        }
        new Claim<ModelTO>(button)
        {
            request = callback => hero.heroInventory.sync.SyncInventory(
                new() { clientId = item.clientId, uniqueId = worn?.uniqueId ?? 0, count = count }, callback: callback),
        }.Start(hasWorked => ShowResult(hasWorked, left, amount));
    }

    private void ShowResult(bool hasWorked, ResourceEffectItem left, int amount)
    {
        if (!hasWorked) return;
        CraftManager.ShowEffect(amount, left.type, button, customId: left.customId);
        TakenApart?.Invoke();
    }
}
