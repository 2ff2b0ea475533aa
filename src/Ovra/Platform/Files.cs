namespace Ovra.Platform;

public enum FileKind
{
    Picture,
    Text,
    Contacts,
}

/// <summary>Files that the customer chooses.</summary>
public interface IFiles
{
    /// <summary>Null when the customer picks nothing.</summary>
    Task<PickedFile?> Pick(FileKind kind, string title);

    /// <summary>False when the customer keeps it nowhere. A place that cannot be written to throws, as a file does.</summary>
    Task<bool> Save(string name, byte[] content);
}

/// <param name="Content">Nothing for a file that cannot be read.</param>
public sealed record PickedFile(string Name, byte[] Content);

public enum Permission
{
    Camera,
    Sms,
}

/// <summary>What the customer lets the app use.</summary>
public interface IPermissions
{
    bool Has(Permission permission);
    Task<bool> Ask(Permission permission);
}
