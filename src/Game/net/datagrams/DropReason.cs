namespace Vandrix;

/// <summary>Why a relay client kept a received datagram from the game.</summary>
public enum DropReason
{
    /// <summary>It did not come from the relay's address and port.</summary>
    ForeignSender,

    /// <summary>It has another key, is damaged, or lacks its header or body.</summary>
    Unreadable,

    /// <summary>It belongs to another battle.</summary>
    OtherRoom,

    /// <summary>It is guaranteed, and for another user.</summary>
    OtherAddressee,

    /// <summary>It has come before, or a newer one of its kind has.</summary>
    Repeated,

    /// <summary>It holds what is no number, or more than any battle needs.</summary>
    Absurd,

    /// <summary>Too many wait for the next frame already.</summary>
    Flood,
}
