namespace Ovra.Operator;

public sealed partial class Customer
{
    public List<DataTrade> DataBought { get; set; } = [];
    public List<DataTrade> DataSold { get; set; } = [];

    /// <summary>Lekë by the cause that they went to.</summary>
    public Dictionary<string, int> Donated { get; set; } = [];
}
