using System.Collections.Concurrent;
using System.Net;
using System.Text;
using System.Text.Json.Nodes;
using Ovra.Operator;

namespace Ovra.Tests;

// What the operator knows and has been asked, and what happens to its answers on their way. Requests go by their names.
partial class TestApp
{
    readonly ConcurrentDictionary<string, Func<Answer, Task<Answer>>> meddlers = [];
    int held;

    /// <summary>Requests that have no answer yet, pictures aside.</summary>
    int underWay;

    public Customer Line(string number = Prepaid) => Operator.State.Customers["3556" + number];

    /// <summary>The requests of this name that have been answered, oldest first.</summary>
    public List<Call> Calls(string name) => [.. Operator.Received.Where(r => r.Name == name).Select(r => r.Call)];

    public int Asked(string name) => Calls(name).Count;

    /// <param name="request">A part of its name or address.</param>
    /// <param name="status">The refusal is final, unless a test wants one that passes, such as 429.</param>
    public void RefuseNext(string request, int status = 400)
    {
        Operator.Switches.Only = request;
        Operator.Switches.Status = status;
        Operator.Switches.Refusals = 1;
    }

    // ---- answers on their way

    /// <summary>What becomes of every answer in JSON.</summary>
    Func<JsonNode, JsonNode>? Everything { get; init; }

    /// <summary>How many answers <see cref="Hold"/> has stopped so far.</summary>
    public int Held => Volatile.Read(ref held);

    /// <summary>From now on the app gets another body, and perhaps another status.</summary>
    public void Rewrite(string request, Func<JsonNode, JsonNode> change, int? status = null) =>
        meddlers[request] = answer =>
            Task.FromResult(
                answer with
                {
                    Status = status ?? answer.Status,
                    Body = Encoding.UTF8.GetBytes(change(JsonNode.Parse(answer.Body)!).ToJsonString()),
                }
            );

    /// <summary>From now on the same answer comes with another status.</summary>
    public void AnswerWith(int status, string request) => meddlers[request] = answer => Task.FromResult(answer with { Status = status });

    /// <summary>From now on something else comes in place of the answer.</summary>
    public void Replace(string request, int status, string type, string body) =>
        meddlers[request] = answer => Task.FromResult(answer with { Status = status, Type = type, Body = Encoding.UTF8.GetBytes(body) });

    /// <summary>From now on 201 comes in place of 200, and the other way round.</summary>
    public void SwapSuccess(string request) =>
        meddlers[request] = answer =>
            Task.FromResult(
                answer with
                {
                    Status = answer.Status switch
                    {
                        200 => 201,
                        201 => 200,
                        var other => other,
                    },
                }
            );

    /// <summary>From now on the connection breaks before the answer arrives.</summary>
    public void LoseAnswer(string request) => meddlers[request] = _ => throw new HttpRequestException("The connection broke.");

    /// <summary>From now on a gateway in between gives up waiting for the answer, and says so with its own.</summary>
    public void GiveUpWaiting(string request, int status) =>
        meddlers[request] = answer =>
            Task.FromResult(answer with { Status = status, Body = Encoding.UTF8.GetBytes("""{"message":"The gateway timed out"}""") });

    /// <summary>Answers wait until the returned action is run.</summary>
    /// <param name="loses">Even then they do not arrive.</param>
    public Action Hold(string request, bool loses = false)
    {
        var released = new TaskCompletionSource();
        meddlers[request] = async answer =>
        {
            Interlocked.Increment(ref held);
            await released.Task;
            return loses ? throw new HttpRequestException("The connection broke.") : answer;
        };
        return released.SetResult;
    }

    /// <summary>Ends whatever was done to these answers.</summary>
    public void LeaveAlone(string request) => meddlers.TryRemove(request, out _);

    Task<Answer> OnItsWay(Call call, Answer answer)
    {
        if (Everything != null && answer.Type.Contains("json") && answer.Body.Length > 0 && !call.Path.Contains("token"))
            answer = answer with { Body = Encoding.UTF8.GetBytes(Everything(JsonNode.Parse(answer.Body)!).ToJsonString()) };
        return Meddled(call, answer);
    }

    Task<Answer> Meddled(Call call, Answer answer) =>
        !meddlers.IsEmpty
        && Operator.Received.LastOrDefault(r => ReferenceEquals(r.Call, call)).Name is { } name
        && meddlers.TryGetValue(name, out var meddle)
            ? meddle(answer)
            : Task.FromResult(answer);

    /// <summary>The way to the operator, without a network in between.</summary>
    sealed class Wire(TestApp test) : HttpMessageHandler
    {
        /// <summary>The process at its end is gone: it asks nothing more, and hears of no answer.</summary>
        public bool IsCut { get; set; }

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
        {
            if (IsCut)
                await Task.Delay(Timeout.Infinite, cancel);
            if (request.RequestUri!.AbsolutePath.StartsWith("/pictures/"))
                return await Carry(request, cancel);
            Interlocked.Increment(ref test.underWay);
            try
            {
                return await Carry(request, cancel);
            }
            finally
            {
                if (!IsCut)
                    Interlocked.Decrement(ref test.underWay);
            }
        }

        async Task<HttpResponseMessage> Carry(HttpRequestMessage request, CancellationToken cancel)
        {
            if (!test.IsOnline)
                throw new HttpRequestException(HttpRequestError.ConnectionError, "offline");
            var body = request.Content == null ? [] : await request.Content.ReadAsByteArrayAsync(cancel);
            // As they were written: parsing them would change their blanks.
            var headers = request
                .Headers.NonValidated.Concat(request.Content?.Headers.NonValidated ?? default)
                .ToDictionary(h => h.Key, h => h.Value.ToString(), StringComparer.OrdinalIgnoreCase);
            var call = Server.From(request.Method.Method, request.RequestUri!.PathAndQuery, headers, body);
            if (await test.Operator.Ask(call, cancel) is not { } answer)
            {
                await Task.Delay(Timeout.Infinite, cancel);
                throw new OperationCanceledException();
            }
            answer = await test.OnItsWay(call, answer);
            if (IsCut)
                await Task.Delay(Timeout.Infinite, cancel);
            var response = new HttpResponseMessage((HttpStatusCode)answer.Status) { Content = new ByteArrayContent(answer.Body) };
            response.Content.Headers.TryAddWithoutValidation("Content-Type", answer.Type);
            response.Content.Headers.ContentLength = answer.Body.Length;
            foreach (var (name, value) in answer.Headers)
                response.Headers.TryAddWithoutValidation(name, value);
            return response;
        }
    }
}
