namespace VL2.ServerApi;

public sealed class SetEmotionTO : ModelTO
{
    public int heroId;
    public int slotId;
    public int emotionId;
}
