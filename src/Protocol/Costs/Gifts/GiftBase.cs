namespace VL2.ServerApi.Gifts;

public abstract class GiftBase;
