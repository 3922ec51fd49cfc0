namespace Vandrix;

/// <summary>Marks, in a piece's template, a spot where other pieces can be joined to it.</summary>
public sealed class KyStageMakerStageItemConnector : Component
{
    /// <summary>What the piece may be put against here, and what may be put against the piece.</summary>
    public ConnectableBit connectableTo, connectableFrom;

    public ConnectableBit ConnectableTo => connectableTo;
    public ConnectableBit ConnectableFrom => connectableFrom;
}

/// <summary>What is left of a connector in the pieces themselves.</summary>
public readonly struct ConnectorElement(KyStageMakerStageItemConnector connector)
{
    public readonly ConnectableBit connectableTo = connector.ConnectableTo, connectableFrom = connector.ConnectableFrom;

    /// <summary>In the piece.</summary>
    public readonly Vector3 localPosition = connector.Transform.LocalPosition;
}
