using System.Collections.Concurrent;
using System.Security.Cryptography;

namespace Ovra.Operator;

/// <summary>Pictures that customers have sent in. They lie beside the state, or in memory where nothing is kept.</summary>
sealed class Uploads(string? stateFile)
{
    const string Mark = "sent-";

    readonly string? folder =
        stateFile == null ? null : Path.Combine(Path.GetDirectoryName(Path.GetFullPath(stateFile))!, "operator-pictures");
    readonly ConcurrentDictionary<string, byte[]> kept = [];

    /// <summary>Keeps a picture and tells where it lies on this server.</summary>
    public string Keep(byte[] picture)
    {
        var name = Mark + Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(12)) + (picture is [0x89, ..] ? ".png" : ".jpg");
        if (folder == null)
            kept[name] = picture;
        else
        {
            Directory.CreateDirectory(folder);
            File.WriteAllBytes(Path.Combine(folder, name), picture);
        }
        return $"pictures/{name}?v=1";
    }

    public byte[]? Find(string name)
    {
        if (!name.StartsWith(Mark, StringComparison.Ordinal) || Path.GetFileName(name) != name)
            return null;
        if (folder == null)
            return kept.GetValueOrDefault(name);
        var path = Path.Combine(folder, name);
        return File.Exists(path) ? File.ReadAllBytes(path) : null;
    }

    /// <summary>The picture is not needed any more; an address that is no upload changes nothing.</summary>
    public void Drop(string address)
    {
        var name = address.Split('?')[0].Split('/')[^1];
        if (!name.StartsWith(Mark, StringComparison.Ordinal))
            return;
        if (folder == null)
            kept.TryRemove(name, out _);
        else
            File.Delete(Path.Combine(folder, name));
    }
}
