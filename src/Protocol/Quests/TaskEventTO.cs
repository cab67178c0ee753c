namespace VL2.ServerApi;

public sealed class TaskEventTO : ModelTO
{
    public long id;
    public int weight;
}
