namespace Vandrix;

/// <summary>The kinds of things that lie about in the lounge.</summary>
public enum ELobbyMovableObject
{
    Ball = 0,
}
