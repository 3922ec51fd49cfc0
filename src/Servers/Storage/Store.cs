namespace Servers.Storage;

/// <summary>All that the game server keeps.</summary>
internal sealed class Store(string file) : IDisposable
{
    public Database Database { get; } = new(file);

    public Tickets Tickets => new(Database);
    public TransferCodes TransferCodes => new(Database);
    public OutsideAccounts OutsideAccounts => new(Database);
    public Rescues Rescues => new(Database);
    public KeptAnswers Answers => new(Database);
    public HeardMessages Heard => new(Database);
    public JobList Jobs => new(Database);
    public SeasonResults SeasonResults => new(Database);
    public OwedRewards OwedRewards => new(Database);
    public RankedGuilds RankedGuilds => new(Database);
    public GuildBook Guilds => new(Database);
    public GuildTies GuildTies => new(Database);
    public GuildPosts GuildPosts => new(Database);
    public GuildDeeds GuildDeeds => new(Database);
    public Follows Follows => new(Database);
    public Blocks Blocks => new(Database);
    public FriendNews FriendNews => new(Database);
    public Posts Posts => new(Database);
    public FriendCodes FriendCodes => new(Database);
    public Encounters Encounters => new(Database);
    public PlayerNames PlayerNames => new(Database);
    public StageDrafts StageDrafts => new(Database);
    public PublishedStages Stages => new(Database);
    public StageTies StageTies => new(Database);
    public StagePosts StagePosts => new(Database);
    public CompetitionBook Competitions => new(Database);
    public CompetitionMembers CompetitionMembers => new(Database);
    public CompetitionNews CompetitionNews => new(Database);
    public CompetitionPrizes CompetitionPrizes => new(Database);
    public CompetitionInvitations CompetitionInvitations => new(Database);
    public CampaignGems CampaignGems => new(Database);
    public Purchases Purchases => new(Database);
    public Ledger Ledger => new(Database);
    public Reports Reports => new(Database);
    public BattleRecords Battles => new(Database);

    public Leaderboard Board(string name) => new(Database, name);

    public void Dispose() => Database.Dispose();
}
