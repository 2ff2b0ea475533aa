using Ovra.Engine;
using Ovra.Foundation.Requesting;
using Ovra.Foundation.Texts;

namespace Ovra.Events.Shared;

/// <summary>A screen of an event or a campaign.</summary>
/// <param name="page">Where its own texts stand in the document.</param>
public abstract class EventScreen(Scene scene, EventServices services, string page) : Screen(scene, services.Requests)
{
    protected EventServices Services => services;

    public PageTexts Texts { get; } = services.Texts.Page(page);

    /// <summary>Words that all these screens use.</summary>
    public PageTexts Words { get; } = services.Texts.Page("events");

    protected void reloadScene() => Scene.Stage.Reload();
}
