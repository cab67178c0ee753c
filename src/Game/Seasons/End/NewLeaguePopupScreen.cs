using VL2.UI;

namespace VL2.Seasons;

/// <summary>A league, and what it brings.</summary>
public sealed partial class NewLeaguePopupScreen : Container
{
    private int league, last;

    /// <param name="league">From 0.</param>
    /// <param name="last">The one from which the player comes: some reach several at once.</param>
    public void OnParametersPass(int league, int last) => (this.league, this.last) = (league, last);

    /// <summary>A press may still be meant for the menu.</summary>
    protected override float showTime => 0.4f;

    public override void OnInit()
    {
        base.OnInit();
        laterButton.SetCallback(() => Hide());
        nextButton.SetCallback(() => HomeScreen.current!.Open(HomeScreen.Season));
    }
}
