/*
 * Names the kinds of shop, numbered from 0 by order, so reordering renumbers them.
 */
namespace Dorvane.Client.Shop;

public enum Shop_Type
{
    Shop_Property,
    Shop_Launcher,
    Shop_Material,
    Shop_Submarine,
    Shop_Knapsack,
}
