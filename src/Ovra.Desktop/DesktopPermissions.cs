using Ovra.Platform;

namespace Ovra.Desktop;

/// <summary>On a desktop the customer chooses each file and sees each message, so there is nothing left to ask.</summary>
sealed class DesktopPermissions : IPermissions
{
    public bool Has(Permission permission) => true;

    public Task<bool> Ask(Permission permission) => Task.FromResult(true);
}
