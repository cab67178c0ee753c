namespace VL2.ServerApi;

public sealed class QuestsRequestTO : ModelTO
{
    public bool complete;
}
