using System.Globalization;
using Ovra.Engine;

namespace Ovra.Backend;

/// <summary>The timed quiz: its levels, questions and answers, and the bonus at its end.</summary>
public sealed partial class HttpCollections
{
    public WebRequest prepareOpenQuizEvent() =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/customerInteractionAPI/v2/customerInteraction",
            X("youth", "quiz"),
            GameEvent(
                "open_quiz",
                "category",
                FixedDates,
                [("Game Opened", "User opened the quiz", "open_quiz", "open_quiz")],
                name: "SDG Quiz",
                desc: "SDG Quiz Event",
                type: "quiz_event",
                blanks: false
            )
        );

    public WebRequest prepareGetQuizzTypes() =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering?relatedPartyId={msisdn}&limit=0&count=10",
            X("youth", "quiz")
        );

    public WebRequest prepareStartQuizEvent(string levelId) =>
        Post(
            ApiKNZTWorkingEnviroment,
            $"auth/customerInteractionAPI/v2/customerInteraction",
            X("youth", "quiz"),
            Tree(
                ("type", "quiz_event"),
                ("category[0].value", levelId),
                ("roles.initiator.id[0].value", msisdn),
                ("parts.event[0].desc", "User started the quiz"),
                ("parts.event[0].type", "start_quiz")
            )
        );

    public WebRequest prepareGetQuizzQuestionOptions(string sessionId, int questionNr) =>
        Get(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering/{sessionId}?relatedPartyId={msisdn}&type={questionNr}",
            X("youth", "quiz")
        );

    /// <param name="selectedOptionIndex">-1 when the time ran out.</param>
    /// <param name="options">The question's options as they came; they stay as they are.</param>
    public WebRequest preparePutQuizzQuestionOptions(
        string sessionId,
        int questionNumber,
        int selectedOptionIndex,
        Json options,
        string questionName,
        string questionDesc
    )
    {
        var answered = options.Copy();
        if (selectedOptionIndex != -1)
            answered[selectedOptionIndex]["type"] = "selected";
        return Put(
            ApiKNZTWorkingEnviroment,
            $"auth/productOfferingAPI/v2/productOffering/{sessionId}",
            X("youth", "quiz").With("Content-Type", "application/json;charset=UTF-8"),
            Tree(
                ("name", questionName),
                ("desc", questionDesc),
                ("type", "quiz"),
                ("category[0].listHierarchyId", questionNumber.ToString(CultureInfo.InvariantCulture)),
                ("category[0].value", ""),
                ("relatedProductOffering", answered),
                ("validityPeriod.fromDate.date", "2022-05-10 12:20:00"),
                ("validityPeriod.toDate.date", "2022-05-10 12:20:30"),
                ("relatedParty[0].id[0].value", msisdn),
                ("relatedParty[0].id[0].schemeName", "Related Party ID"),
                ("relatedParty[0].id[0].schemeAgencyName", "Korvanet")
            )
        );
    }

    public WebRequest prepareQuizActivateBonus(string sessionId) =>
        SendSalesOrder(X("youth", "quiz"), Tree(("id[0].value", sessionId), ("parts.customerAccount.id[0].value", msisdn)));
}
