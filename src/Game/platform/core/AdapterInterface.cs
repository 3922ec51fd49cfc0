namespace Melko.Social;

/// <summary>The way to an identity provider's own library, which a build may lack.</summary>
public interface AdapterInterface
{
    bool HasAdapter();
}
