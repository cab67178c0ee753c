namespace VL2.ServerApi;

public sealed class QualificationItemTO : ItemTO
{
    public long heroId;
    public int count;
    public int max;
}
