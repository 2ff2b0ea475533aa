using Ovra.Engine;
using Ovra.Platform;

namespace Ovra.Foundation.Storage;

/// <summary>Keeps JSON by key, a line for each save; the latest counts.</summary>
public sealed class DataStorage(Device device)
{
    readonly string dataFileName = Path.Combine(device.DataFolder, "data.txt");

    public void SaveData(string key, Json json) => File.AppendAllText(dataFileName, $"{key}={json.Write()}\n");

    /// <summary><see cref="Json.Missing"/> for a key that was never saved.</summary>
    public Json LoadData(string key)
    {
        if (!File.Exists(dataFileName))
            return Json.Missing;
        var line = File.ReadLines(dataFileName).LastOrDefault(l => l.StartsWith(key + "=", StringComparison.Ordinal));
        return line == null ? Json.Missing : Json.Read(line[(key.Length + 1)..]);
    }
}
