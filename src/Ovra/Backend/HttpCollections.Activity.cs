namespace Ovra.Backend;

/// <summary>What a subscriber's plan was used for, by topic.</summary>
public sealed partial class HttpCollections
{
    public WebRequest prepareGetBalanceActivityListOfTopics() => Activity($"tmf-api/eventManagement/v4/topic?offset=10&limit=0");

    public WebRequest prepareGetBalanceActivity(string topicId) =>
        Activity($"tmf-api/eventManagement/v4/topic/{topicId}/event?offset=10&limit=0&relatedParty.id={msisdn}");

    WebRequest Activity(Address address) =>
        Get(Eu2WorkingEnviroment, address, Kn("selfcare", "myplan").With("Accept", "application/json"), Tail.Language);
}
