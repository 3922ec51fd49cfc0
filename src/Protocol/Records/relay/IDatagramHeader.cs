namespace Protocol;

/// <summary>What stands in the header of a datagram, whichever relay it goes to. A sender stamps the same one for each datagram.</summary>
public interface IDatagramHeader
{
    int packetId { get; set; }
    bool isGuarantee { get; set; }

    /// <summary>0: everybody.</summary>
    int toId { get; set; }

    /// <summary>The player it speaks for.</summary>
    int userId { get; set; }

    /// <summary>The client that sent it; 0 for the relay.</summary>
    int senderId { get; }

    /// <summary>Whom the sender takes for the host.</summary>
    int localHostId { get; set; }

    /// <summary>The battle or lounge that the datagram belongs to.</summary>
    string GetRoom();

    /// <summary>Ends the sender's stay in the room.</summary>
    void Close();
}

public static class DatagramHeaders
{
    extension(IDatagramHeader header)
    {
        /// <summary>The user id of the client that sent the datagram: a receiver's filters go by it.</summary>
        public int GetSender() => header.senderId != 0 ? header.senderId : header.userId;

        /// <summary>
        /// Addresses the next datagram: to a user or, with 0, to everyone; on behalf of a user or, with 0, of the sender.
        /// </summary>
        public void Stamp(int number, bool guaranteed, int to, int onBehalfOf, int host)
        {
            header.packetId = number;
            header.isGuarantee = guaranteed;
            header.toId = to;
            header.userId = onBehalfOf != 0 ? onBehalfOf : header.senderId;
            header.localHostId = host;
        }
    }
}
