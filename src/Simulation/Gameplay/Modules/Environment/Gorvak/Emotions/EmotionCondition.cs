namespace VL2.Gameplay.Modules.Environment.Gorvak;

/// <summary>
/// When an emotion fits. Most conditions are about something that happens, and hold from then on until the emotion is shown or the same kind
/// of thing happens differently. All matches share the record.
/// </summary>
public abstract class EmotionCondition
{
    internal virtual bool IsReady(GorvakBoss gorvak, in Memory memory) => memory.isReady;

    /// <returns>Whether it holds from now on; none when it is about something else.</returns>
    internal virtual bool? Judge(GorvakBoss gorvak, in GorvakEvent happened) => null;

    public struct Memory
    {
        public bool isReady;

        /// <summary>How often the emotion was shown, and when that was last.</summary>
        public int playedCount;
        public long lastTick;
    }
}
