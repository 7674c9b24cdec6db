namespace Rules;

/// <summary>Levels of the watch tower from which it tells more of an attack.</summary>
public static class WatchTower
{
    public const int TellsTime = 4, CountsTroops = 8, KnowsTroops = 12;
}
