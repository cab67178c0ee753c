namespace VL2.ServerApi;

public sealed class OfferAdditional : ModelTO
{
    public OfferViewTemplateTO? ui;
}
