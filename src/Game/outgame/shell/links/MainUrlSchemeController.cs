/*
 * Empties the queue of received links, once at construction and again at each arrival, and offers
 * every link to all four handlers, which pass over what is not theirs.
 */
using UrlScheme;

namespace Main;

/// <summary>Hands each link, once, to those who may know what it asks for.</summary>
public sealed class MainUrlSchemeController
{
    private readonly PeluPeluIdLinkageScheme m_linkage = new();

    public MainUrlSchemeController(Component owner)
    {
        // Takes links that were queued before this object existed.
        ProcessNew();
        UrlSchemeReceiver.Arrivals.Subscribe(_ => ProcessNew()).BindTo(owner);
    }

    public InviteComebackCampaign InviteComebackCampaign { get; } = new();

    public void Process(UrlSchemeReceiver.ParsedData link)
    {
        m_linkage.Process(link);
        InviteComebackCampaign.Process(link);
        InviteBattle.Process(link);
        InviteStageMaker.Process(link);
    }

    private void ProcessNew()
    {
        while (UrlSchemeReceiver.Received.TryDequeue(out UrlSchemeReceiver.ParsedData? link)) Process(link);
    }
}
