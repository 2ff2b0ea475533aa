namespace Ovra.Tests.Orders;

partial class OrderRoads
{
    static OrderRoad[] Offers => [];
}
