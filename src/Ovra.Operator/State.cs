using System.Text.Json;
using System.Text.Json.Serialization;

namespace Ovra.Operator;

/// <summary>All that the operator remembers. It survives a restart. Desks add what is not one line's own in files beside them.</summary>
public sealed partial class State
{
    public Dictionary<string, Customer> Customers { get; set; } = [];

    /// <summary>Tokens by their text.</summary>
    public Dictionary<string, Token> Tokens { get; set; } = [];

    /// <summary>The port of the last run: stored picture addresses stay good.</summary>
    public int Port { get; set; }

    public static State Load(string? file)
    {
        if (file != null && File.Exists(file))
        {
            try
            {
                return JsonSerializer.Deserialize(File.ReadAllBytes(file), Shapes.Default.State) ?? new();
            }
            catch (JsonException)
            {
                File.Move(file, file + ".unreadable", overwrite: true);
            }
        }
        return new();
    }

    public void Save(string file)
    {
        File.WriteAllBytes(file + ".new", JsonSerializer.SerializeToUtf8Bytes(this, Shapes.Default.State));
        File.Move(file + ".new", file, overwrite: true);
    }
}

public sealed class Token
{
    public required string Number { get; init; }

    /// <summary>"access" or "refresh"; a refresh token is good once.</summary>
    public required string Use { get; init; }
    public DateTimeOffset Until { get; set; }
}

// What has a starting value needs a setter: with "init", a file from before it existed would leave it null.
[JsonSerializable(typeof(State))]
[JsonSourceGenerationOptions(WriteIndented = true, RespectNullableAnnotations = true)]
sealed partial class Shapes : JsonSerializerContext;
