using Protocol;
using structure;

namespace Servers.Storage;

/// <summary>One player and what the player owns, for the time of one request.</summary>
internal sealed class Account(Database database, User user)
{
    public int Id => user.userId;

    /// <summary>As everybody may see it: without the serial number. Changes need <see cref="Save"/>.</summary>
    public User User => user;

    /// <summary>The serial number of the device that plays with it.</summary>
    public string? Serial
    {
        get => database.Text($"SELECT sno FROM accounts WHERE id = {Id}");
        set => database.Run($"UPDATE accounts SET sno = {value} WHERE id = {Id}");
    }

    /// <summary>When the name was last changed; 0 for never.</summary>
    public long Renamed
    {
        get => database.Number($"SELECT renamed FROM accounts WHERE id = {Id}") ?? 0;
        set => database.Run($"UPDATE accounts SET renamed = {value} WHERE id = {Id}");
    }

    // The names of shelves are stored.
    public Shelf<HeroInfo> Heroes => new(database, Id, "heroes", static hero => hero.heroId);
    public Shelf<CardInfo> Cards => new(database, Id, "cards", static card => card.cardId);
    public Shelf<DeckInfo> Decks => new(database, Id, "decks", static deck => deck.index);
    public Shelf<common.PushOptionInfo> PushOptions => new(database, Id, "push options", static option => (int)option.option);
    public NumberShelf Tutorials => new(database, Id, "tutorials");

    /// <summary>A copy for the player's own eyes.</summary>
    public User OwnUser()
    {
        User own = VdxSerializer.Copy(user);
        own.sno = Serial ?? "";
        return own;
    }

    public void Save() => database.Run($"UPDATE accounts SET user = {VdxSerializer.Encode(user)} WHERE id = {Id}");

    /// <summary>Notes which outside account the player's login is linked to.</summary>
    public void LinkSave(common.SaveConnectAccountType type) => database.Run($"UPDATE accounts SET save_link = {(int)type} WHERE id = {Id}");
}
