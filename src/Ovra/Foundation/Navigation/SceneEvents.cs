namespace Ovra.Foundation.Navigation;

/// <summary>Tells its listeners that something is to be read afresh, and hands them what to call when it has been.</summary>
public sealed class DerivedEvent
{
    public event Action<Action>? Raised;

    public void Invoke(Action finished) => Raised?.Invoke(finished);
}

public class EventContainer<T>
    where T : class
{
    public T? derivedEventWorks { get; set; }
}

public sealed class DerivedEventContainer : EventContainer<DerivedEvent>
{
    public DerivedEvent? derivedEventAlsoWorks { get; set; }
}
