using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Ovra.Engine;
using Ovra.Values;

namespace Ovra.Platform;

/// <summary>
/// Keys and values that outlive the app, encrypted in one file. Reads come from memory; writes reach the disk in the
/// background, each as a whole, so that a crash leaves the state before or after a change and never half of it.
/// </summary>
public sealed class PreferenceStore
{
    static readonly byte[] Mark = "OVRA1"u8.ToArray();
    const int Nonce = 12,
        Tag = 16;

    readonly string path;
    readonly byte[] key;
    readonly Lock gate = new();
    Dictionary<string, string> values = [];
    Task writing = Task.CompletedTask;
    bool changed,
        isUnsaved,
        hasTold;

    public PreferenceStore(string folder, string name)
    {
        PrivateFolder.Create(folder);
        path = Path.Combine(folder, name);
        key = PrivateFolder.Key(folder);
        Load();
    }

    /// <summary>Every key is gone.</summary>
    public event Action? Emptied;

    /// <summary>
    /// The disk did not take what has changed; memory keeps it, and the next write brings it along. Raised from any thread,
    /// once until a write succeeds, and again when keys that were to go are still there.
    /// </summary>
    public event Action? NotSaved;

    public string Text(string name, string absent = "")
    {
        lock (gate)
            return values.GetValueOrDefault(name, absent);
    }

    public int Whole(string name, int absent = 0) =>
        int.TryParse(Text(name), NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : absent;

    /// <summary>The line of the customer who is signed in.</summary>
    public Line Line => Line.Of(Text(Cons.classOfService));

    public bool Truth(string name, bool absent = false) =>
        Text(name) switch
        {
            "true" => true,
            "false" => false,
            _ => absent,
        };

    public bool Has(string name)
    {
        lock (gate)
            return values.ContainsKey(name);
    }

    public void Set(string name, string? value)
    {
        lock (gate)
            if (values.GetValueOrDefault(name) != (value ??= ""))
                Change(v => v[name] = value);
    }

    public void Set(string name, int value) => Set(name, value.ToString(CultureInfo.InvariantCulture));

    public void Set(string name, bool value) => Set(name, value ? "true" : "false");

    public void Delete(string name) => Change(v => v.Remove(name));

    /// <summary>Deletes every key but those named, in one step.</summary>
    public void DeleteAll(params IEnumerable<string> but)
    {
        var kept = but.ToHashSet();
        lock (gate)
            hasTold = false;
        Change(v =>
        {
            foreach (var name in v.Keys.Where(n => !kept.Contains(n)).ToList())
                v.Remove(name);
        });
        Emptied?.Invoke();
    }

    /// <summary>Several keys in one step: the file holds all of the changes or none.</summary>
    public void Change(Action<IDictionary<string, string>> change)
    {
        lock (gate)
        {
            change(values);
            if (changed)
                return;
            changed = true;
            // Behind the running handler, so that a screen's ten writes become one.
            writing = writing.ContinueWith(_ => Write(), TaskScheduler.Default);
        }
    }

    /// <summary>Waits until everything set so far is on the disk, or the disk has refused it.</summary>
    public void Save()
    {
        Task all;
        lock (gate)
        {
            if (isUnsaved)
                Change(static _ => { });
            all = writing;
        }
        all.Wait();
    }

    void Write()
    {
        byte[] plain;
        lock (gate)
        {
            changed = false;
            plain = Encoding.UTF8.GetBytes(Json.Object([.. values.Select(v => (v.Key, (Json)v.Value))]).Write());
        }
        var file = new byte[Mark.Length + Nonce + Tag + plain.Length];
        Mark.CopyTo(file, 0);
        var nonce = file.AsSpan(Mark.Length, Nonce);
        RandomNumberGenerator.Fill(nonce);
        using (var cipher = new AesGcm(key, Tag))
            cipher.Encrypt(nonce, plain, file.AsSpan(Mark.Length + Nonce + Tag), file.AsSpan(Mark.Length + Nonce, Tag), Mark);
        var isSaved = PrivateFolder.TryReplace(path, file);
        bool tells;
        lock (gate)
        {
            isUnsaved = !isSaved;
            tells = isUnsaved && !hasTold;
            hasTold = isUnsaved;
        }
        if (tells)
            NotSaved?.Invoke();
    }

    void Load()
    {
        if (!File.Exists(path))
            return;
        try
        {
            var file = File.ReadAllBytes(path).AsSpan();
            if (file.Length < Mark.Length + Nonce + Tag || !file.StartsWith(Mark))
                throw new CryptographicException("Not a preference file.");
            var plain = new byte[file.Length - Mark.Length - Nonce - Tag];
            using (var cipher = new AesGcm(key, Tag))
                cipher.Decrypt(
                    file.Slice(Mark.Length, Nonce),
                    file[(Mark.Length + Nonce + Tag)..],
                    file.Slice(Mark.Length + Nonce, Tag),
                    plain,
                    Mark
                );
            values = Json.Read(plain).Members.ToDictionary(m => m.Key, m => m.Value.Text);
        }
        catch (Exception e) when (e is CryptographicException or IOException or UnauthorizedAccessException)
        {
            // Kept for whoever can still read it; the customer signs in again.
            File.Move(path, path + ".unreadable", overwrite: true);
        }
    }
}
