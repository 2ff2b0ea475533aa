/*
 * Steps shared by the event tests, written as extensions of TestApp: one answers a prompt and
 * waits out the reload, the other scrolls the event list until an event can be tapped.
 */
using Ovra.Design.Touch;

namespace Ovra.Tests.Events;

static class EventSteps
{
    extension(TestApp app)
    {
        /// <summary>Answers the open prompt, and waits for the screen that is read again after it.</summary>
        public async Task AgreeAndReload()
        {
            // Taken before the tap, because afterwards the new screen may already be the current
            // one.
            var before = app.App.Stage.Current;
            await app.Use("PromptYes");
            await app.ReadAgain(before);
        }

        public async Task OpenEvent(string name)
        {
            await app.Until(() => app.Find("EventsContainer") is LongList { ItemsSource: not null }, "the events");
            var list = (Scroll)app.Find("EventsScroll")!;
            // A row far down may not be shown until the list is scrolled near it.
            for (var place = 0; place < 3000 && !app.Shows(name); place += 200)
            {
                list.Offset = new(0, place);
                app.Settle();
            }
            await app.Reach(name);
            app.Tap(name);
        }
    }
}
