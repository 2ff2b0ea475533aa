using Avalonia.Controls;
using Ovra.Design.Touch;
using Ovra.Operator;

namespace Ovra.Tests.Events;

static class EventSteps
{
    extension(TestApp app)
    {
        public Customer Line(string number = TestApp.Prepaid) => app.Operator.State.Customers["3556" + number];

        public int TimesAsked(string name) => app.Operator.Received.Count(r => r.Name == name);

        public void Refuse(string name, int status = 500, string message = "Not now.") =>
            (app.Operator.Switches.Only, app.Operator.Switches.Refusals, app.Operator.Switches.Status, app.Operator.Switches.Message) = (name, 1, status, message);

        /// <summary>Waits for a control, scrolls to it and taps it once nothing blocks the screen.</summary>
        public async Task Choose(string id)
        {
            await app.Until(() => app.Shows(id) && !app.Shows("loadingBlockingPanel"), id);
            app.Find(id)!.BringIntoView();
            app.Settle();
            app.Tap(id);
        }

        /// <summary>Answers the open prompt, and waits for the screen that is read again after it.</summary>
        public async Task AgreeAndReload()
        {
            var before = app.App.Stage.Current;
            await app.Choose("PromptYes");
            await app.Until(() => app.App.Stage.Current != before, "the screen to be read again");
        }

        public async Task OpenEvent(string name)
        {
            await app.Until(() => app.Find("EventsContainer") is LongList { ItemsSource: not null }, "the events");
            var list = (Scroll)app.Find("EventsScroll")!;
            for (var place = 0; place < 3000 && !app.Shows(name); place += 200)
            {
                list.Offset = new(0, place);
                app.Settle();
            }
            await app.Choose(name);
        }
    }
}
