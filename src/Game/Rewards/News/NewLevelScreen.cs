using VL2.Database;
using VL2.ServerApi;
using VL2.UI;

namespace VL2.Rewards;

/// <summary>The player has reached a new level: what it brings, and who is about to join them.</summary>
public sealed partial class NewLevelScreen : Container
{
    private int before, level;
    private CurrencyTO[] reward = [];
    private HeroInfo? newHero;

    /// <param name="before">The level that the player knows of.</param>
    /// <param name="newHero">The hero who joins now. The player sees no more than a shape until they open the door.</param>
    public void OnParametersPass(int before, int level, CurrencyTO[] reward, HeroInfo? newHero)
        => (this.before, this.level, this.reward, this.newHero) = (before, level, reward, newHero);

    /// <summary>Seconds in which the window fades in. They are longer than usual, since a press may still be meant for the menu.</summary>
    protected override float showTime => 0.4f;

    public override void OnInit()
    {
        base.OnInit();
        var gains = Get<GainsComponent>()!;
        foreach (var gain in Gain.Of(reward)) gains.AddGain(new GainComponent(gain));
        next.SetCallback(() => Hide());
    }

    /// <summary>Tells whoever has shown this window to go on, however it is left.</summary>
    public override void OnHideBegin()
    {
        base.OnHideBegin();
        End();
    }
}
