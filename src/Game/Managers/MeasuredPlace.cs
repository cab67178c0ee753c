namespace VL2.Managers;

/// <summary>Tells all who measure how smoothly the game runs whether they see a battle or the menu.</summary>
public static class MeasuredPlace
{
    public static void Change(bool isBattle)
    {
        if (AnalyticsManager.instance.isInBattle == isBattle) return;
        AnalyticsManager.instance.isInBattle = isBattle;
        if (isBattle)
        {
            PerformanceTracking.OnConnectedToMatch();
            PerformanceTracking.instance.OnBattleStarted();
        }
        else
        {
            PerformanceTracking.instance.OnBattleEnded();
            PerformanceTracking.OnMainMenu();
        }
    }
}
