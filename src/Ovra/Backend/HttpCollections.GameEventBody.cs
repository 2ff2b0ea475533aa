/*
 * Builds the JSON body that reports a player's actions as one customer interaction. The outer
 * report holds the category, reason, customer and channel, and parts.event holds one element for
 * each entry, in the order given. It reads msisdn from the class and sends nothing itself; the
 * caller puts the result into a request.
 */
using Ovra.Engine;

namespace Ovra.Backend;

public sealed partial class HttpCollections
{
    /// <summary>What a player did, told as a customer interaction.</summary>
    /// <param name="kind">The report's own category; each of its <paramref name="entries"/> has another.</param>
    /// <param name="reasonKey">"category" or "cataegory": the backend wants each report in its own spelling.</param>
    /// <param name="run">The run that the report belongs to; null before there is one.</param>
    /// <param name="blanks">False leaves out the members that would be empty.</param>
    Json GameEvent(
        string kind,
        string reasonKey,
        (string From, string To) validity,
        (string Name, string Desc, string Type, string Category)[] entries,
        string? run = null,
        string name = "Youth Game",
        string desc = "Youth Game Event",
        string type = "game_event",
        bool blanks = true
    )
    {
        // One value stands for the empty members throughout the body, those of the entries
        // included. As "" it keeps them present and empty; as Json.Missing it drops them, so the
        // two forms differ in shape and not just in content.
        Json blank = blanks ? "" : Json.Missing;
        // The reason key becomes part of the path: "cataegory" gives
        // details.reason.cataegory.value, and the subReason changes with it, so one report never
        // mixes the spellings. The validity dates are written to the report and repeated in each
        // entry; entries cannot have dates of their own. A null run leaves out id altogether,
        // whereas an empty string would still send an id with an empty value.
        return Tree(
            (
                "id",
                run == null
                    ? Json.Missing
                    : Json.Array([Json.Object(("value", run), ("schemeName", "Customer Interaction ID"), ("schemeAgencyName", "Korvanet"))])
            ),
            ("name", name),
            ("desc", desc),
            ("type", type),
            ("category[0].listHierarchyId", blank),
            ("category[0].listName", "Customer Interaction List Name"),
            ("category[0].value", kind),
            ("validityPeriod.fromDate.date", validity.From),
            ("validityPeriod.toDate.date", validity.To),
            ("details.reason.reasonCode", blank),
            ("details.reason.reasonText", blank),
            ($"details.reason.{reasonKey}.listHierarchyId", "1"),
            ($"details.reason.{reasonKey}.value", "token"),
            ("details.subReason[0].subReasonCode", blank),
            ("details.subReason[0].subReasonText", blank),
            ($"details.subReason[0].{reasonKey}.listHierarchyId", "1"),
            ($"details.subReason[0].{reasonKey}.value", "token"),
            ("roles.initiator.id[0].value", msisdn),
            ("roles.initiator.id[0].schemeName", "Initiator Party ID"),
            ("roles.initiator.id[0].schemeAgencyName", "Korvanet"),
            (
                "parts.event",
                Json.Array(
                    entries.Select(entry =>
                        Tree(
                            ("name", entry.Name),
                            ("desc", entry.Desc),
                            ("type", entry.Type),
                            ("category[0].value", entry.Category),
                            ("category[0].listHierarchyId", "1"),
                            ("eventImpact", blank),
                            ("validityPeriod.fromDate.date", validity.From),
                            ("validityPeriod.toDate.date", validity.To)
                        )
                    )
                )
            ),
            ("parts.channel.id[0].value", "youth"),
            ("parts.channel.id[0].schemeName", "Channel ID"),
            ("parts.channel.id[0].schemeAgencyName", "Korvanet")
        );
    }
}
