using System.Globalization;
using Ovra.Engine;
using Ovra.Values;

namespace Ovra.Backend;

/// <summary>The shapes that many request bodies share.</summary>
public sealed partial class HttpCollections
{
    /// <summary>A tree from rows of path and value, as the backends' descriptions list them: ("details.id[0].value", id).</summary>
    static Json Tree(params ReadOnlySpan<(string Path, Json Value)> rows)
    {
        var root = Json.Object();
        foreach (var (path, value) in rows)
            Put(root, path, value);
        return root;
    }

    static void Put(Json at, string path, Json value)
    {
        var steps = path.Split('.');
        for (var i = 0; i < steps.Length; i++)
        {
            var step = steps[i];
            var last = i == steps.Length - 1;
            var bracket = step.IndexOf('[');
            if (bracket < 0)
            {
                if (last)
                {
                    at[step] = value;
                    return;
                }
                if (at[step].Kind != JsonKind.Object)
                    at[step] = Json.Object();
                at = at[step];
                continue;
            }
            var index = int.Parse(step.AsSpan(bracket + 1, step.Length - bracket - 2), CultureInfo.InvariantCulture);
            step = step[..bracket];
            if (at[step].Kind != JsonKind.Array)
                at[step] = Json.Array();
            var list = at[step];
            if (last)
            {
                if (index < list.Count)
                    list[index] = value;
                else
                    list.Add(value);
                return;
            }
            if (index >= list.Count)
                list.Add(Json.Object());
            at = list[index];
        }
    }

    /// <summary>
    /// A typed or received number for a place where JSON wants a number: written canonically, or refused before a request exists.
    /// </summary>
    static Json NumberOf(Json value) => Figures.Read(value) ?? throw new ArgumentException($"\"{value}\" is not a number.");

    /// <summary>The same for a place where JSON wants true or false.</summary>
    static Json TruthOf(string text) =>
        bool.TryParse(text, out var truth) ? truth : throw new ArgumentException($"\"{text}\" is neither true nor false.");

    /// <summary>The id of what an order is for. Without one it would go out all the same, and nobody knows what it would buy.</summary>
    static string Ordered(string id) => id != "" ? id : throw new ArgumentException("There is no id to order by.");

    /// <summary>The body of every "/search": conditions such as "$.status=active", joined by AND.</summary>
    static Json Search(int count, Json limit, string sorting, string[] queries, Json? fields = null)
    {
        var options = Json.Object(("filter", ""));
        if (fields != null)
            options["fields"] = fields;
        options["pagination"] = Json.Object(("count", count), ("limit", limit));
        options["sorting"] = sorting;
        return Json.Object(("queryOptions", options), ("queries", Conditions(queries)));
    }

    static Json Conditions(params string[] queries)
    {
        var list = Json.Array();
        foreach (var query in queries)
        {
            if (list.Count > 0)
                list.Add(Json.Object(("operator", "AND")));
            list.Add(Json.Object(("query", query)));
        }
        return list;
    }

    /// <summary>A copy of a received record with some members changed: ("parts.productOffering[0].desc", "").</summary>
    static Json Changed(Json record, params ReadOnlySpan<(string Path, Json Value)> changes)
    {
        var copy = record.Copy();
        foreach (var (path, value) in changes)
            Put(copy, path, value);
        return copy;
    }

    /// <summary>The list of one id, with the word for what it stands for.</summary>
    static Json Id(string value, string schemeName) =>
        Json.Array([Json.Object(("value", value), ("schemeName", schemeName), ("schemeAgencyName", "Korvanet"))]);

    /// <summary>The list of one id that most records carry.</summary>
    static Json Id(string value) => Json.Array([Json.Object(("value", value))]);

    // ---- sales orders

    const string FillerName = "KUVO #1",
        FillerText = "Plimo Elite me cmimin promocional 1,600 leke.";
    const string SecondFillerName = "KUVO #2",
        SecondFillerText = "Plimo Talk";

    static Json Offering(string id, string name, string desc, string status, string type, string category) =>
        Json.Object(("id", Id(id)), ("name", name), ("desc", desc), ("status", status), ("type", type), ("category", Id(category)));

    static Json Voucher(string id) =>
        Tree(
            ("id[0].value", id),
            ("id[0].schemeName", "Voucher ID"),
            ("id[0].schemeAgencyName", "Korvanet"),
            ("name", "Voucher One Example"),
            ("desc", "Voucher One Example"),
            ("type", "Voucher Type"),
            ("category[0].value", "Voucher Category"),
            ("category[0].listHierarchyId", "123"),
            ("status", "")
        );

    /// <summary>An order for the signed-in number.</summary>
    /// <param name="version">Set in the versioned form only.</param>
    WebRequest SalesOrder(Headers headers, Json[] offerings, Json? voucher = null, Json? totalPrice = null, string? version = null)
    {
        var order = Json.Object();
        if (version != null)
            order["version"] = version;
        foreach (var offering in offerings)
            Ordered(offering["id"][0]["value"]);
        var line = Json.Object(("productOffering", Json.Array(offerings)));
        if (voucher != null)
            line["voucher"] = Json.Array([voucher]);
        order["parts"] = Json.Object(("customerAccount", Json.Object(("id", Id(msisdn)))), ("lineItem", Json.Array([line])));
        if (totalPrice != null)
            order["parts"]["totalPrice"] = totalPrice;
        return SendSalesOrder(headers, order);
    }

    WebRequest SendSalesOrder(Headers headers, Json order) =>
        Post(ApiKNZTWorkingEnviroment, $"auth/salesOrderAPI/v2.1/salesOrder", headers, order);

    // ---- product orders

    /// <summary>An order on the product-ordering resource. What is null is not sent.</summary>
    Json ProductOrder(
        string channel,
        Json[] items,
        string role = "Customer",
        string referredType = "individual",
        string? category = null,
        string? description = null,
        string? type = null
    )
    {
        var order = Json.Object();
        if (category != null)
            order["category"] = category;
        if (description != null)
            order["description"] = description;
        order["channel"] = Json.Array([Json.Object(("id", channel))]);
        order["productOrderItem"] = Json.Array(items);
        order["relatedParty"] = Json.Array([Json.Object(("id", msisdn), ("role", role), ("@referredType", referredType))]);
        if (type != null)
            order["@type"] = type;
        return order;
    }

    /// <summary>An item of a product order; <paramref name="content"/> holds its offering or its product.</summary>
    static Json OrderItem(string id, string action, params ReadOnlySpan<(string Name, Json Value)> content)
    {
        var item = Json.Object(("id", id), ("quantity", 1), ("action", action));
        foreach (var (name, value) in content)
            item[name] = value;
        return item;
    }
}
