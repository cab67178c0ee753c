namespace VL2.ServerApi.Gifts;

public abstract class GiftBase
{
    public GiftBase Copy() => (GiftBase)MemberwiseClone();
}
