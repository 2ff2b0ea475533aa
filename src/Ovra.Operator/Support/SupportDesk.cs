/*
 * Answers the complaint request by adding the customer's words, with the time from the operator's
 * clock, to that customer's own list.
 */
namespace Ovra.Operator.Support;

/// <summary>Takes complaints.</summary>
sealed class SupportDesk
{
    public SupportDesk(LocalOperator local) =>
        local.On(
            "prepareRaiseComplaint",
            call =>
            {
                call.Customer!.Complaints.Add(new Complaint(call["subject"], call["message"], call["email"], local.Time.GetUtcNow()));
                return Answer.Ok();
            }
        );
}
