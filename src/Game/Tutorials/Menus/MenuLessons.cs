using System.Collections;
using KX.Engine;
using Stage.Windows;
using VL2.Database.Managers;
using VL2.MapEditor;
using VL2.Profiles;
using VL2.UI;

namespace VL2.Tutorials;

/// <summary>Starts lessons in the menus when their conditions are met. Each lesson starts at most once between two matches.</summary>
public sealed class MenuLessons() : ProfileObserver<MenuLessons>(CallbackEventType.ResourcesChanged)
{
    private readonly HashSet<MenuLessonInfo> waiting = [];

    private int battles => profile.stat.total.GetVariantByType(VariantType.AllMatches).Get(StatisticItem.Games);

    public override IEnumerator InitializeAfterAuth(Action? callback)
    {
        EditorHUDScreen.Seen -= BeginHere;
        EditorHUDScreen.Seen += BeginHere;
        return base.InitializeAfterAuth(callback);
    }

    protected override void OnDestroy()
    {
        EditorHUDScreen.Seen -= BeginHere;
        base.OnDestroy();
    }

    protected override void Refresh()
    {
        foreach (var lesson in DatabaseManager.GetFiltered<MenuLessonInfo>())
            if (IsDue(lesson) && waiting.Add(lesson)) PopupQueue.Add(PopupQueue.Urgency.Guidance, () => Begin(lesson));
    }

    /// <returns>Whether the step has begun. A lesson whose first step can't begin is tried again later.</returns>
    internal static bool Lead(MenuLessonInfo lesson, int step = 0)
    {
        if (step >= lesson.actions.Length) return false;
        if (lesson.actions[step].Begin(step, () => Lead(lesson, step + 1))) return true;
        Log.Debug(
            $"The lesson {lesson.memory} finds no component for its step {step} in {WindowSystem.Current?.GetType().Name}"); // for lesson authors
        return false;
    }

    /// <summary>Returns the key that stores the number of matches at the last start of the lesson, plus one.</summary>
    private static string GetKey(MenuLessonInfo lesson) => $"Guide.{lesson.memory}";

    private bool IsDue(MenuLessonInfo lesson) => Onboarding.isWanted && profile.binDataRaw.Get(GetKey(lesson)) <= battles
        && Array.TrueForAll(lesson.conditions, condition => condition.IsValid(profile));

    /// <summary>Starts lessons for the map editor. All other lessons wait for the main menu.</summary>
    private void BeginHere()
    {
        foreach (var lesson in DatabaseManager.GetFiltered<MenuLessonInfo>(lesson => lesson.conditions.OfType<MakesFirstLand>().Any()))
            StartIfDue(lesson);
    }

    private void Begin(MenuLessonInfo lesson)
    {
        waiting.Remove(lesson);
        StartIfDue(lesson);
    }

    private void StartIfDue(MenuLessonInfo lesson)
    {
        if (IsDue(lesson) && Lead(lesson)) profile.binDataRaw.Set(GetKey(lesson), battles + 1);
    }
}
