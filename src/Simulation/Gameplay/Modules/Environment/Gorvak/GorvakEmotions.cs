using VL2.Gameplay.States;

namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>Makes the giant show emotions when events fulfil their conditions.</summary>
public sealed class GorvakEmotions(GorvakBoss gorvak)
{
    private readonly EmotionHolderConfig[] holders = gorvak.config.emotionHolders;

    /// <summary>The state of all conditions, in the order of the emotions that they belong to.</summary>
    private StateArray<EmotionCondition.Memory> memories => gorvak.battle.currentState.gorvakEmotions;

    internal void OnLoad() => memories.Allocate(holders.Sum(holder => holder.conditions.Length));

    internal void React(in GorvakEvent gorvakEvent)
    {
        var first = 0;
        foreach (var holder in holders)
        {
            for (var i = 0; i < holder.conditions.Length; i++)
                if (holder.conditions[i].Judge(gorvak, gorvakEvent) is { } isReady) memories[first + i].isReady = isReady;
            if (gorvak.values.emotionCooldown <= 0 && AreReady(holder.conditions, first)) Show(holder, first);
            first += holder.conditions.Length;
        }
    }

    /// <summary>Whether all conditions of an emotion are fulfilled. An emotion without conditions is never shown.</summary>
    private bool AreReady(EmotionCondition[] conditions, int first)
    {
        for (var i = 0; i < conditions.Length; i++)
            if (!conditions[i].IsReady(gorvak, memories[first + i])) return false;
        return conditions.Length > 0;
    }

    private void Show(EmotionHolderConfig holder, int first)
    {
        var battle = gorvak.battle;
        gorvak.ShowEmotion(Array.IndexOf(holders, holder));
        if (holder.shown != null) gorvak.bot.SendEmotion_RPC(Array.IndexOf(battle.setup.emotions, holder.shown));
        for (var i = 0; i < holder.conditions.Length; i++)
        {
            ref var memory = ref memories[first + i];
            memory = new() { playedCount = memory.playedCount + 1, lastTick = battle.tick };
        }
    }
}
