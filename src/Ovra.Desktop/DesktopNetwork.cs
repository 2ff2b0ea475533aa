using System.Net.NetworkInformation;
using Ovra.Platform;

namespace Ovra.Desktop;

sealed class DesktopNetwork : INetwork
{
    public bool IsReachable => NetworkInterface.GetIsNetworkAvailable();
}
