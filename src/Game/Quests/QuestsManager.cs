using VL2.Managers;
using VL2.Online;
using VL2.ServerApi;
using static VL2.ServerApi.QuestsResponseTO;

namespace VL2.Quests;

/// <summary>Knows the quests of the day and of the season, as the server last described them.</summary>
public sealed class QuestsManager : BaseManager<QuestsManager>
{
    /// <summary>None before the server has told of them.</summary>
    private QuestsResponseTO? data;

    public static QuestTO[] GetQuests() => instance.data?.quests ?? [];

    public static DailyTO? GetDaily() => instance.data?.daily;

    /// <param name="callback">Hears whether the server has answered.</param>
    public static void RequestData(Action<bool>? callback = null) => NetworkManager.GetQuestsData(answer =>
    {
        if (answer.data is { } data) instance.data = data;
        callback?.Invoke(answer.data != null);
    });
}
