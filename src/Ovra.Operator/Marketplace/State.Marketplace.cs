using Ovra.Operator.Marketplace;

namespace Ovra.Operator;

public sealed partial class State
{
    /// <summary>Null until somebody first comes to the marketplace: see <see cref="Stock"/>.</summary>
    public Market? Market { get; set; }
}
