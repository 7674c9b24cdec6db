/*
 * Names the jobs by which a figure's clips are chosen.
 */
namespace Tavrin;

public partial class MgrTroops
{
    /// <summary>
    /// NONE is -1, so Hero is 0 and indexes walks.
    /// </summary>
    public enum JOB { NONE = -1, Hero, Infantry, Archer, Mage, Siege }
}
