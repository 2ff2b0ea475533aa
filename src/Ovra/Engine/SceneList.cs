using Avalonia.Controls;

namespace Ovra.Engine;

/// <summary>Every screen by its name, with how its controllers and its view are made.</summary>
public sealed class SceneList
{
    readonly Dictionary<string, Func<Scene, Control>> scenes = new(StringComparer.OrdinalIgnoreCase);

    public IEnumerable<string> Names => scenes.Keys;

    public void Add(string name, Func<Scene, Control> make) => scenes.Add(name, make);

    public bool Has(string name) => scenes.ContainsKey(name);

    /// <summary>The name as registered, or null: links spell some names in another letter case.</summary>
    internal string? Find(string name) => Has(name) ? scenes.Keys.First(n => n.Equals(name, StringComparison.OrdinalIgnoreCase)) : null;

    internal Control Make(Scene scene) => scenes[scene.Name](scene);
}
