namespace Ovra.Foundation.Reading;

/// <summary>One of the pages that explain something with a picture.</summary>
public sealed record TutorialPage(string Picture, string Title, string Text);
