/*
 * Keeps the week's video contest: who takes part, who voted for whom, and the page that plays a
 * video. The static methods hold the rules and are also called by CatalogueDesk, so both screens
 * share one set of votes. A vote is stored with the customer as a ballot naming the week's edition
 * and the participant, and counts are made from those ballots each time. Vote leaves the wording
 * of its success answer to the caller, since the two screens expect different ones.
 */
using System.Text.Json.Nodes;
using static Ovra.Operator.Events.Vouchers;

namespace Ovra.Operator.Events.Listing;

/// <summary>The week's video contest, and the pages that play its videos. Both generations of the events screen vote in it.</summary>
sealed class ContestDesk
{
    /// <param name="Votes">Those that it has from people whom this operator does not know.</param>
    internal sealed record Participant(string Key, string Name, Words Text, string Film, int Votes)
    {
        /// <summary>
        /// Part of each stored ballot, so changing a key loses the votes cast this week; links and
        /// picture names are built from the key as well.
        /// </summary>
        public string Id => "EV-VIDEO-" + Key;
    }

    internal static readonly Participant[] Participants =
    [
        new(
            "era",
            "Era Kodra",
            new("Ritmi i lagjes sime, i incizuar vetëm me telefon.", "The rhythm of my street, recorded with nothing but a phone."),
            "story-zeri",
            412
        ),
        new(
            "beni",
            "Beni Prifti",
            new("Një film i shkurtër për hënën dhe kokoshkat.", "A short film about the moon and popcorn."),
            "story-kino-hena",
            388
        ),
        new(
            "lule",
            "Lule Bardhi",
            new("Letër dashurie për kafen e mëngjesit.", "A love letter to the morning coffee."),
            "story-kafe-mali",
            297
        ),
    ];

    readonly LocalOperator local;

    public ContestDesk(LocalOperator local)
    {
        this.local = local;
        local.On("prepareGetPelkoParticipants", call => Answer.Ok(new JsonArray([.. Participants.Select(p => Record(call, p))])));
        // An id that fits no participant makes Vote return null, so the thanks are only built for
        // a participant that was found.
        local.On(
            "prepareVotePelkoParticipant",
            call =>
                Vote(
                    local,
                    call,
                    call["participantId"],
                    p => Done(call.Say($"Vota jote shkoi për {p.Name}.", $"Your vote went to {p.Name}."))
                )
        );
        local.Serve("watch", Watch);
    }

    /// <summary>
    /// Key and weekday have to agree with the contest series in CatalogueDesk, or the event listed
    /// there and the ballots cast here would belong to different editions.
    /// </summary>
    internal static Edition Contest(LocalOperator local) => Edition.Next("contest", DayOfWeek.Sunday, local.Today);

    internal static string Video(LocalOperator local, Call call, string key) => $"{local.Address}watch/{key}?language={call.Language}";

    /// <summary>
    /// The edition's id in front makes a ballot good for one contest only: from Monday on the id is
    /// another, and everyone can vote again.
    /// </summary>
    static string Ballot(LocalOperator local, Participant participant) => $"{Contest(local).Id}/{participant.Id}";

    internal static bool HasVoted(LocalOperator local, Customer customer, Participant participant) =>
        customer.Votes.Contains(Ballot(local, participant));

    /// <summary>
    /// Counted over all customers at each call. With three ballots Era has 412 plus 3, so 415, and
    /// falls back to 412 when the next contest begins.
    /// </summary>
    internal static int VotesOf(LocalOperator local, Participant participant) =>
        participant.Votes + local.State.Customers.Values.Count(c => HasVoted(local, c, participant));

    /// <summary>One vote for each participant a week.</summary>
    internal static Answer? Vote(LocalOperator local, Call call, string id, Func<Participant, Answer> thanks)
    {
        if (Array.Find(Participants, p => p.Id == id) is not { } participant)
            return null;
        // Add returns false for a ballot that is there already. The ballot names the participant,
        // so one customer can vote for all three but only once for each.
        if (!call.Customer!.Votes.Add(Ballot(local, participant)))
            return Answer.Refused(call.Say($"Për {participant.Name} ke votuar tashmë.", $"You have voted for {participant.Name} already."));
        local.Keep();
        return thanks(participant);
    }

    JsonObject Record(Call call, Participant participant) =>
        new()
        {
            ["id"] = Records.Id(participant.Id),
            ["name"] = participant.Name,
            ["desc"] = call.Say(participant.Text),
            ["created"] = new JsonObject { ["value"] = Records.Day(Contest(local).Previous.Day) },
            ["parts"] = Parts(
                null,
                [
                    Characteristic("votes", $"{VotesOf(local, participant)}"),
                    Characteristic("videoUrl", Video(local, call, participant.Key)),
                    Characteristic("imgUrl", $"{local.Address}pictures/avatar-{participant.Key}.png"),
                    Characteristic("thumbNailUrl", $"{local.Address}pictures/event-video-{participant.Key}.png"),
                ]
            ),
        };

    Answer Watch(Call call)
    {
        // No match is a normal case: the catalogue links its events to the key "live", which
        // belongs to no participant. The page then shows the waiting text, a default film and the
        // "live" still.
        var participant = Array.Find(Participants, p => p.Key == call.Path);
        var words =
            participant?.Text
            ?? new(
                "Transmetimi nis këtu në orën e eventit. Deri atëherë, ngrohu pak.",
                "The stream starts here when the event does. Until then, warm up a little."
            );
        // Any language other than "en", or none at all, gives the Albanian text.
        return local.Documents.Page(
            "watch.html",
            ("title", participant?.Name ?? "Ovra Live"),
            ("text", call.Asked("language") == "en" ? words.En : words.Al),
            ("film", participant?.Film ?? "story-zeri"),
            ("still", participant == null ? "live" : "video-" + participant.Key)
        );
    }
}
