using VL2.UI;

namespace VL2.Seasons;

/// <summary>Celebrates a league that the player has reached, and tells what it brings.</summary>
public sealed partial class NewLeaguePopupScreen : Container
{
    private int league, last;

    /// <param name="league">The number of the league, from 0 on.</param>
    /// <param name="last">The league from which the player comes: some reach several at once.</param>
    public void OnParametersPass(int league, int last) => (this.league, this.last) = (league, last);

    /// <summary>Seconds in which the window fades in. They are longer than usual, since a press may still be meant for the menu.</summary>
    protected override float showTime => 0.4f;

    public override void OnInit()
    {
        base.OnInit();
        laterButton.SetCallback(() => Hide());
        nextButton.SetCallback(() => HomeScreen.current!.Open(HomeScreen.Season));
    }
}
